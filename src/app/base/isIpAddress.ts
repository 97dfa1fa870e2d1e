const PART = String.raw`(\d{1,2}|1\d\d|2[0-4]\d|25[0-5])`;
const ADDRESS = new RegExp(`^${PART}(\\.${PART}){3}$`);

/** Four numbers up to 255, joined by dots. */
export const isIpAddress = (text: string): boolean => ADDRESS.test(text);
