import type { Answer, Call } from "../server";
import { codePhoto } from "./codePicture";
import { frame } from "./frame";
import { codes, labels } from "./labels";

const HEADERS = {
  "content-type": "text/html; charset=utf-8",
  "content-security-policy":
    "default-src 'none'; style-src 'unsafe-inline'; script-src 'unsafe-inline'; img-src data:; frame-ancestors 'none'",
};

/** A page for browsers on this machine: what is new in the home, to be added with a phone. */
export async function shelf({ method, path }: Call): Promise<Answer> {
  if (method !== "GET") return { status: 405, headers: { allow: "GET" } };
  if (path === "/") return { headers: HEADERS, content: frame(await labels()) };
  const code = codes.get(path.slice(1).replace(/\.png$/, ""));
  return code === undefined
    ? { status: 404 }
    : { headers: { "content-type": "image/png" }, content: await codePhoto(code) };
}
