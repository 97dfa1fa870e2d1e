import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { afterEach, expect, test, vi } from "vitest";
import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import { convertSnToType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { readCode } from "#app/catalogue/adding/deviceCode";
import { Appliances, applianceKinds } from "../devices/appliances";
import { newDevices } from "../house/newDevices";
import { inLanguage, setDemoLanguage } from "../language/inLanguage";
import { MusicHosts } from "../music/MusicHosts";
import { handleNewDevicesPage } from "./handleNewDevicesPage";
import { codeTexts } from "./labels";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));

afterEach(() => setDemoLanguage("zh-CN"));

const appliances = new Appliances();
const music = new MusicHosts();
const get = (path: string, method = "GET", headers = {}, body = {}) =>
  handleNewDevicesPage({ method, path, headers, body }, appliances, music);

test("the app can read every label, which contains the right type of device", () => {
  for (const [kind, code] of codeTexts) {
    const { type, sn, deviceKey, aid, password } = readCode(code);
    const label = Object.values(newDevices).find((other) => other.aid === aid && other.password === password);
    if (type === "plc") expect(convertSnToType(label?.sn), code).toBe(kind);
    else if (type === "wifi" || type === "ezviz")
      expect(kind).toBe({ wifi: "KRVLeChange", ezviz: "EscrowEzviz" }[type] + sn);
    else {
      expect([type === "gatewayorindoor" ? kind : type, convertSnToType(sn)], code).toEqual([kind, kind]);
      // Users can type serial numbers and keys only in this format.
      expect([sn, deviceKey]).toEqual([expect.stringMatching(/^\d{24}$/), expect.stringMatching(/^[A-Z\d]{1,10}$/)]);
    }
  }
  const all = Object.values(newDevices);
  for (const field of ["sn", "deviceKey"] as const)
    expect(new Set(all.map((label) => label[field])).size).toBe(all.length);
});

test("a saved image contains the code with its line breaks", async () => {
  const path = createRequire(import.meta.url).resolve("zxing-wasm/reader/zxing_reader.wasm");
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(path)).buffer } });
  for (const kind of ["socketWiFi10A", "EscrowEzvizC60000001"]) {
    const { content } = await get(`/${kind}.png`);
    expect((await readBarcodes(content as Uint8Array)).map(({ text }) => text)).toEqual([codeTexts.get(kind)]);
  }
});

test("the page is in the home's language and contains no other address", async () => {
  setDemoLanguage("en-GB");
  music.reset();
  const page = String((await get("/")).content);
  expect(page.match(/<li>/g)).toHaveLength(codeTexts.size);
  expect(page).toContain("<b>Wi-Fi socket 10A</b>");
  const seen = page.replace(/<code>.*?<\/code>|(?<=data-name="|value=")[^"]*/gs, "");
  expect(seen.match(/\p{Script=Han}|https?:/gu)).toBeNull();
  expect(JSON.stringify((await get("/music")).body).match(/\p{Script=Han}/gu)).toBeNull();
  expect([(await get("/", "POST")).status, (await get("/other")).status]).toEqual([405, 404]);
});

test.each(["zh-CN", "en-GB"])("in %s no two labels have the same name", async (locale) => {
  setDemoLanguage(locale);
  const names = Array.from(String((await get("/")).content).matchAll(/<b>(.*?)<\/b><code>/g), ([, name]) => name);
  expect(names).toHaveLength(codeTexts.size);
  expect(names.filter((name, place) => names.indexOf(name) !== place)).toEqual([]);
});

test("only the page itself can press the keys of old remotes", async () => {
  const seen = async (name: string) => ((await get("/appliances")).body as Fields)["seen"][name];
  const press = (origin: string, name: string, key: string) =>
    get("/press", "POST", { host: "127.0.0.1:1", origin }, { name, key });
  expect((await press("http://elsewhere", "空调", "开")).status).toBe(403);
  expect((await press("http://127.0.0.1:1", "空调", "信源")).status).toBe(400);
  expect(await seen("空调")).toEqual({ isOn: false, text: "关" });
  await press("http://127.0.0.1:1", "空调", "制热");
  expect(await seen("空调")).toEqual({ isOn: true, text: "制热 · 26 ℃ · 弱风 · 固定风" });
});

test("every key has a different name, also in English", () => {
  setDemoLanguage("en-GB");
  for (const { brand = "", keys, obey, start, shows, set } of Object.values(applianceKinds)) {
    const labels = keys.map(({ label }) => inLanguage(label));
    expect(new Set(labels).size).toBe(labels.length);
    const shown = keys.map(({ key, change }) => {
      const on = obey(
        { ...start, acPower: 0 },
        { set, key, ...(change && { status: { ...start, ...change(start) } }) },
      );
      return inLanguage(shows(on));
    });
    expect([inLanguage(brand), ...labels, ...shown].join().match(/\p{Script=Han}+/gu)).toBeNull();
  }
});
