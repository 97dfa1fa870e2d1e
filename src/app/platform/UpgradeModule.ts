export const UpgradeModule = {
  /** The host always serves the latest version, so a reload is enough. */
  checkUprade: (): void => location.reload(),
};
