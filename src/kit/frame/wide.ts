/** From this window width on, the menu stands beside the page. */
export const WIDE = 768;
