/** "KDA 512B", "#1161" and "+254 700-400 111" as people also write them: "kda512b", "1161", "0700400111". */
const bare = (text: string) => text.toLowerCase().replace(/[\s#+-]/g, '');
const local = (text: string) => bare(text.replace(/\+254[\s-]?|\b254(?=[\s-]?[17]\d\d)/g, '0'));

/** Whether one of these texts holds what a person looks for. Nothing typed yet fits everything. */
export function matches(typed: string, ...texts: unknown[]) {
  const [wanted, wantedHere] = [bare(typed), local(typed)];
  return texts.some(text => {
    const whole = String(text ?? '');
    return bare(whole).includes(wanted) || local(whole).includes(wantedHere);
  });
}
