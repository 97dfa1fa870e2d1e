import type { Appliances } from "../devices/appliances";
import type { MusicHosts } from "../music/MusicHosts";
import type { ServerReply, ServerRequest } from "../network/server";
import { applianceStates, appliancesSection } from "./appliancesSection";
import { codeTexts, labelSections } from "./labels";
import { musicRoomStates, musicSection } from "./musicSection";
import { pageLayout } from "./pageLayout";
import { qrCodePhoto } from "./qrCodes";

const HEADERS = {
  "content-type": "text/html; charset=utf-8",
  "content-security-policy":
    "default-src 'none'; style-src 'unsafe-inline'; script-src 'unsafe-inline'; img-src data:; connect-src 'self'; frame-ancestors 'none'",
};

/** A page for browsers on this machine: new devices to add with a phone, the old appliances, and the music. */
export async function handleNewDevicesPage(
  { method, path, headers, body }: ServerRequest,
  appliances: Appliances,
  music: MusicHosts,
): Promise<ServerReply> {
  if (method === "POST" && path === "/press") {
    // Other pages must not press keys.
    if (headers["origin"] !== `http://${headers["host"]}`) return { status: 403 };
    const isKey = appliances.press(String(body?.["name"]), String(body?.["key"]));
    return isKey ? { body: applianceStates(appliances) } : { status: 400 };
  }
  if (method !== "GET") return { status: 405, headers: { allow: "GET" } };
  if (path === "/")
    return {
      headers: HEADERS,
      content: pageLayout([...(await labelSections()), appliancesSection(), musicSection(music)]),
    };
  if (path === "/appliances") return { body: applianceStates(appliances) };
  if (path === "/music") return { body: musicRoomStates(music) };
  const code = codeTexts.get(path.slice(1).replace(/\.png$/, ""));
  return code === undefined
    ? { status: 404 }
    : { headers: { "content-type": "image/png" }, content: await qrCodePhoto(code) };
}
