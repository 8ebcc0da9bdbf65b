/** "KDA 512B", "#1161", "Ndung'u" and "+254 700-400 111" as people also write them: "kda512b", "ndungu". */
const bare = (text: string) => text.toLowerCase().replace(/[\s#+'’-]/g, '');
const local = (text: string) => bare(text.replace(/\+254[\s-]?|\b254(?=[\s-]?[17]\d\d)/g, '0'));

/**
 * Whether these texts hold what a person looks for: in one piece, or each word of a name somewhere, as
 * "Mary Kamau" is Mary Wanjiru Kamau. Nothing typed yet fits everything.
 */
export function matches(typed: string, ...texts: unknown[]) {
  const written = texts.map(text => String(text ?? '')).map(text => [bare(text), local(text)]);
  const holds = (part: string) => {
    const [wanted, wantedHere] = [bare(part), local(part)];
    return written.some(([text, here]) => text?.includes(wanted) || here?.includes(wantedHere));
  };
  return holds(typed) || (/[a-z]/i.test(typed) && typed.split(/\s+/).every(holds));
}

/** A phone number as its nine digits, whether it begins with 0, 254 or +254. */
export const digits = (phone = '') => phone.replace(/\D/g, '').slice(-9);

/** Those that fit, who is called just so or begins so first. */
export function searchIn<T>(typed: string, all: readonly T[], textsOf: (one: T) => unknown[]) {
  const wanted = bare(typed);
  if (!wanted) return all;
  const far = (one: T) => {
    const name = bare(String(textsOf(one)[0]));
    return name === wanted ? 0 : name.startsWith(wanted) ? 1 : 2;
  };
  return all.filter(one => matches(typed, ...textsOf(one))).sort((a, b) => far(a) - far(b));
}

export const nothingFor = (query: string) => `Nothing found for “${query}”`;
