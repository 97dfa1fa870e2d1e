import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { afterEach, expect, test, vi } from "vitest";
import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import { convertSnToType } from "../../app/base/DeviceType";
import { readCode } from "../../app/catalogue/deviceCode";
import { boxed } from "../house/boxed";
import { speak } from "../inLanguage";
import { codes } from "./labels";
import { shelf } from "./shelf";

vi.mock("../../app/base/debug", () => ({ debug: () => {} }));

afterEach(() => speak("zh-CN"));

const get = (path: string, method = "GET") => shelf({ method, path, headers: {}, body: {} });

test("every label is read by the app and leads to its kind", () => {
  for (const [kind, code] of codes) {
    const { type, sn, deviceKey, aid, password } = readCode(code);
    const label = Object.values(boxed).find((other) => other.aid === aid && other.password === password);
    if (type === "plc") expect(convertSnToType(label?.sn), code).toBe(kind);
    else if (type === "wifi" || type === "ezviz")
      expect(kind).toBe({ wifi: "KRVLeChange", ezviz: "EscrowEzviz" }[type]);
    else {
      expect([type === "gatewayorindoor" ? kind : type, convertSnToType(sn)], code).toEqual([kind, kind]);
      // So much can be typed.
      expect([sn, deviceKey]).toEqual([expect.stringMatching(/^\d{24}$/), expect.stringMatching(/^[A-Z\d]{1,10}$/)]);
    }
  }
  const all = Object.values(boxed);
  for (const field of ["sn", "deviceKey"] as const)
    expect(new Set(all.map((label) => label[field])).size).toBe(all.length);
});

test("a saved picture holds the code, line breaks and all", async () => {
  const path = createRequire(import.meta.url).resolve("zxing-wasm/reader/zxing_reader.wasm");
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(path)).buffer } });
  for (const kind of ["socketWiFi10A", "EscrowEzviz"]) {
    const { content } = await get(`/${kind}.png`);
    expect((await readBarcodes(content as Uint8Array)).map(({ text }) => text)).toEqual([codes.get(kind)]);
  }
});

test("the page speaks the home's language, names no other address, and is only read", async () => {
  speak("en-GB");
  const page = String((await get("/")).content);
  expect(page.match(/<li>/g)).toHaveLength(codes.size);
  expect(page).toContain("<b>WiFi socket 10A</b>");
  expect(page.replace(/<code>.*?<\/code>/gs, "").match(/\p{Script=Han}|https?:/gu)).toBeNull();
  expect([(await get("/", "POST")).status, (await get("/other")).status]).toEqual([405, 404]);
});
