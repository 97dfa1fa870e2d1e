/** The text that music hosts deliver in Base64: the addresses of their pictures. What isn't Base64 is no text. */
export function decodeBase64Content(text: unknown): string {
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(String(text ?? "")), (letter) => letter.charCodeAt(0)));
  } catch {
    return "";
  }
}
