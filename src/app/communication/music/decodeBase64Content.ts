/**
 * Decodes Base64, in which music hosts send the URLs of their images. Returns an empty string if the text is invalid.
 */
export function decodeBase64Content(text: unknown): string {
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(String(text ?? "")), (letter) => letter.charCodeAt(0)));
  } catch {
    return "";
  }
}
