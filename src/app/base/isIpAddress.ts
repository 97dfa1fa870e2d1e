const PART = String.raw`(\d{1,2}|1\d\d|2[0-4]\d|25[0-5])`;
const ADDRESS = new RegExp(`^${PART}(\\.${PART}){3}$`);

/** Returns whether the text is an IPv4 address. */
export const isIpAddress = (text: string): boolean => ADDRESS.test(text);
