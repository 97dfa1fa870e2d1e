export const UpgradeModule = {
  /** The host always serves the newest page. */
  checkUprade: (): void => location.reload(),
};
