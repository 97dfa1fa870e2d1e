/** What the phone's side of the app does for its screens. */
export const AwakeApp = {
  /** Takes the user to the newest version. The host serves it, so the page only has to be loaded anew. */
  turnToOvex: (): void => location.reload(),
};
