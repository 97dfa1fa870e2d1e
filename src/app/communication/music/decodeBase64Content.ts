/** Decodes the Base64 in which music hosts send the URLs of images. Returns an empty string if it is invalid. */
export function decodeBase64Content(text: unknown): string {
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(String(text ?? "")), (letter) => letter.charCodeAt(0)));
  } catch {
    return "";
  }
}
