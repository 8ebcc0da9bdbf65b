/** Runs inside the page. React keeps the screen table and the way from screen to screen there. */
function findApp() {
  const root = document.getElementById('root') ?? {};
  const key = Object.keys(root).find(name => name.startsWith('__reactContainer'));
  const parts = key ? [root[key].stateNode.current] : [];
  const app = {};
  for (const part of parts) {
    parts.push(...[part.child, part.sibling].filter(Boolean));
    const { screens, showFigure, go } = part.memoizedProps ?? {};
    if (screens) app.screens = screens;
    if (showFigure) app.go = go;
  }
  return app.screens && app.go && app;
}

const TROUBLE = /.{0,100}(Something went wrong(?!\.)|Retry).{0,100}/s;

/** The keys of all screens, once the app has opened. */
window.screenKeys = () => {
  const trouble = document.body.textContent.match(TROUBLE);
  if (trouble) throw new Error(trouble[0]);
  window.app = findApp();
  return window.app && Object.keys(window.app.screens);
};

/** Opens a screen, with record 1 where it needs one, and says what is wrong there. */
window.visit = async key => {
  const { screens, go } = window.app;
  go(key, Object.fromEntries((screens[key].ids ?? []).map(id => [id, 1])));
  const waits = () => document.querySelector('[role=progressbar]');
  for (let turn = 0; turn < 3 || (waits() && turn < 500); turn++)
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
