/** Native functions of the app. */
export const AwakeApp = {
  /** Updates the app. The host always serves the latest version, so a reload is enough. */
  turnToOvex: (): void => location.reload(),
};
