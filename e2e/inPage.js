/** Runs inside the page. React keeps there what its parts are given: the screen table, and the way around. */
function parts() {
  const root = document.getElementById('root') ?? {};
  const key = Object.keys(root).find(name => name.startsWith('__reactContainer'));
  const found = key ? [root[key].stateNode.current] : [];
  for (const part of found) found.push(...[part.child, part.sibling].filter(Boolean));
  return found;
}
const given = test =>
  parts().findLast(({ memoizedProps }) => test(memoizedProps ?? {}))?.memoizedProps;

const TROUBLE = /.{0,100}(Something went wrong(?!\.)|Retry).{0,100}/s;

/** The keys of all screens, once the app has opened. */
window.screenKeys = () => {
  const trouble = document.body.textContent.match(TROUBLE);
  if (trouble) throw new Error(trouble[0]);
  window.screens = given(({ screens }) => screens)?.screens;
  window.go = given(({ go, showFigure }) => go && showFigure)?.go;
  return window.go && Object.keys(window.screens);
};

/** Somebody in the practice school is known by their number. */
const PHONE = '+254722000701';
const first = id => (id === 'phone' ? PHONE : id.endsWith('ids') ? [1] : 1);

/** Opens a screen, with record 1 where it needs one, and says what is wrong there. */
window.visit = async key => {
  const ids = window.screens[key].ids ?? [];
  const params = Object.fromEntries(ids.map(id => [id, first(id)]));
  window.go(key, params);
  const place = JSON.stringify([key, params]);
  const waits = () =>
    !parts().some(part => part.key === place) || document.querySelector('[role=progressbar]');
  for (let turn = 0; turn < 500 && waits(); turn++)
    await new Promise(resolve => setTimeout(resolve, 10));

  const flaws = document.body.textContent.match(TROUBLE)?.slice(0, 1) ?? [];
  if (waits()) flaws.push('It still waits.');
  for (const part of document.querySelectorAll('*'))
    if (part.scrollWidth > part.clientWidth + 1) {
      const { overflowY } = getComputedStyle(part);
      if (part === document.scrollingElement || /auto|scroll/.test(overflowY))
        flaws.push(`${part.scrollWidth} px stand in ${part.clientWidth}.`);
    }
  return flaws;
};
