/** Id of the screen that all four-inch devices have. */
export const HOME_SCREEN = 0;

export const BUTTONS_PER_PAGE = 6;

/** Splits the buttons of a screen into its pages, of which there are at most two. */
export const splitIntoPages = <T>(keys: readonly T[]): T[][] =>
  [keys.slice(0, BUTTONS_PER_PAGE), keys.slice(BUTTONS_PER_PAGE, 2 * BUTTONS_PER_PAGE)].filter(
    (page, index) => index === 0 || page.length > 0,
  );
