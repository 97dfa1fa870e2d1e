import { isIpAddress } from "#app/base/isIpAddress";

export interface StreamAddress {
  host: string;
  port: number;
  /** URL for requests, without the login. */
  url: string;
  name: string;
  password: string;
}

const HOME = /^(10|127|192\.168|169\.254|172\.(1[6-9]|2\d|3[01]))\./;
const isAtHome = (host: string): boolean => HOME.test(host) && isIpAddress(host);

/** Parses a stream's address, which may be untrusted. Accepts only RTSP addresses in the home network. */
export function parseStreamAddress(text: string): StreamAddress | undefined {
  const [, rest] = text.trim().split(/^rtsp:\/\//i);
  if (!rest) return undefined;
  try {
    // Chromium before version 130 only finds the host of known schemes. No stream uses the default port of FTP. For a
    // known scheme, a backslash is read as a slash, but passwords may contain one.
    const url = new URL(`ftp://${rest.replaceAll("\\", "%5C")}`);
    const [name, password] = [url.username, url.password].map(decodeURIComponent);
    [url.username, url.password, url.hash] = ["", "", ""];
    // For a known scheme, the parser also completes an abbreviated IP address.
    if (!isAtHome(url.hostname) || !rest.includes(url.hostname)) return undefined;
    // Rejects characters that would end the field in the login header.
    if (/["\r\n]/.test(name)) return undefined;
    return { host: url.hostname, port: Number(url.port || 554), url: url.href.replace("ftp", "rtsp"), name, password };
  } catch {
    return undefined;
  }
}
