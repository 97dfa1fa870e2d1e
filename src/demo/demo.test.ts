import { createConnection } from "node:net";
import { connect, type MqttClient } from "mqtt";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { ANY_PORTS } from "../settings";
import { type RunningDemo, startDemo } from "./demo";

let demo: RunningDemo;
let login: Fields;
let phone: MqttClient;

async function call(method: string, path: string, body?: unknown, headers: Record<string, string> = {}) {
  const text = body === undefined || typeof body === "string" ? body : JSON.stringify(body);
  const reply = await fetch(`http://127.0.0.1:${demo.ports.rest}${path}`, { method, headers, body: text });
  const json = await reply.text();
  return { code: reply.headers.get("resultcode"), headers: reply.headers, body: json && JSON.parse(json) };
}

async function control(action: string, body: unknown = {}) {
  const url = `http://127.0.0.1:${demo.ports.control}/${action}`;
  const reply = await fetch(url, { method: "POST", body: JSON.stringify(body) });
  const json = await reply.json();
  if (!reply.ok) throw new Error(json);
  return json;
}

const authorised = () => ({ token: login["token"], userId: String(login["id"]) });
const loginWith = (body: Fields) => call("POST", "/noauth/user/login", body);
const byPassword = () => loginWith({ type: "wechat", wechat: demo.account.name, password: demo.account.password });

const connectAs = (username: string, password: string) =>
  new Promise<MqttClient>((done, fail) => {
    const options = { username, password, reconnectPeriod: 0, resubscribe: false };
    const client = connect(`mqtt://127.0.0.1:${demo.ports.broker}`, options);
    client.on("connect", () => done(client));
    client.on("error", fail);
  });

/** Resolves with the next matching message, and with its topic without the domain. */
const next = (fits: (message: Fields) => boolean) =>
  new Promise<{ topic: string; message: Fields }>((done) => {
    const listen = (topic: string, payload: Buffer) => {
      const message = JSON.parse(String(payload));
      if (!fits(message)) return;
      phone.off("message", listen);
      done({ topic: topic.slice(login["domain"].length + 1), message });
    };
    phone.on("message", listen);
  });

let lastSno = 0;
async function send(device: string, command: Fields) {
  const { deviceKey } = await control("state", { device });
  const sno = `s${++lastSno}`;
  const answer = next((message) => message["sno"] === sno);
  const gateway = gatewayOf.get(deviceKey);
  phone.publish(`${login["domain"]}/${gateway}/${deviceKey}/command`, JSON.stringify({ deviceKey, sno, ...command }));
  return (await answer).message;
}

const gatewayOf = new Map<string, string>();

beforeAll(async () => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  demo = await startDemo(ANY_PORTS);
  login = (await byPassword()).body;
  phone = await connectAs(login["brokerName"], login["brokerPassword"]);
  await phone.subscribeAsync(`${login["domain"]}/+/+`);
  const { body } = await call("PUT", "/authsec/user/mobile/initial", {}, authorised());
  for (const { deviceList } of body.houseList[0].roomList)
    for (const { deviceKey, gatewayDeviceKey } of deviceList) gatewayOf.set(deviceKey, gatewayDeviceKey);
});
afterAll(async () => {
  phone.end(true);
  await demo.close();
});
beforeEach(() => control("calm"));

test.each<[string, string, Fields, Fields]>([
  ["a lamp", "客厅落地灯", { ch: 1, switch_ch1: true }, { switch_ch1: true }],
  [
    "a way of a four-way switch",
    "厨房四路执行器",
    { channel_collection: [{ channel: 1, switch: true }] },
    {
      channel_collection: [true, true, false, false].map((state, way) => ({ channel: way + 1, switch: state })),
    },
  ],
  ["a gradual dimmer off", "餐厅渐变调光", { switch_ch1: false }, { switch_ch1: false, diming_target_ch1: 0 }],
  ["a gradual dimmer on again", "餐厅渐变调光", { switch_ch1: true }, { switch_ch1: true, diming_target_ch1: 60 }],
])("a command switches %s, and the reply contains the command's number", async (_, device, given, reported) => {
  const answer = await send(device, { cmd: "write", function: given });
  expect(answer).toMatchObject({ errorCode: 0, function: reported });
  expect((await control("state", { device })).function).toMatchObject(reported);
});

test("a read request with placeholder values returns the state and changes nothing", async () => {
  const before = await control("state", { device: "客厅吊灯" });
  const answer = await send("客厅吊灯", { cmd: "read", function: { diming: "" } });
  const { gatewayDeviceKey: _, ...state } = before;
  expect(answer).toEqual({ ...state, sno: answer["sno"], errorCode: 0 });
  expect(await control("state", { device: "客厅吊灯" })).toEqual(before);
});

test("injected faults make a device reject, delay or ignore commands", async () => {
  const device = "书房台灯";
  const off = { cmd: "write", function: { switch_ch1: false } };
  await control("refuse", { device, errorCode: 13 });
  expect(await send(device, off)).toMatchObject({ errorCode: 13 });
  expect((await control("state", { device })).function.switch_ch1).toBe(true);

  await control("calm");
  await control("delay", { device, ms: 80 });
  const begun = performance.now();
  expect(await send(device, off)).toMatchObject({ errorCode: 0 });
  expect(performance.now() - begun).toBeGreaterThan(75);

  await control("silence", { device });
  const late = new Promise((done) => setTimeout(done, 100, "silence"));
  expect(await Promise.race([send(device, off), late])).toBe("silence");
});

test("the broker accepts only the login's credentials, and only topics in the user's domain", async () => {
  await expect(connectAs(login["brokerName"], "wrong")).rejects.toThrow();
  await expect(connectAs("2534", login["brokerPassword"])).rejects.toThrow();
  const other = await connectAs(login["brokerName"], login["brokerPassword"]);
  for (const topic of ["#", "+/business/sync", `${login["domain"]}2/a/b`])
    await expect(other.subscribeAsync(topic)).rejects.toThrow();
  const closed = new Promise((done) => other.on("close", () => done("closed")));
  other.publish("elsewhere/a/b", "x");
  expect(await closed).toBe("closed");
});

test("the broker can be stopped and started again on the same port", async () => {
  await control("broker", { running: false });
  await expect(connectAs(login["brokerName"], login["brokerPassword"])).rejects.toThrow();
  await control("broker", { running: true });
  phone = await connectAs(login["brokerName"], login["brokerPassword"]);
  await phone.subscribeAsync(`${login["domain"]}/+/+`);
});

test("an SMS code is valid for one login, but stays valid for the registration if the number has no account", async () => {
  const code = async (wechat: string) => {
    await call("POST", "/noauth/user/registration/v2/verification", { type: "wechat", wechat });
    return { type: "code", wechat, code: await control("smsCode", { phone: wechat }) };
  };
  const own = await code(demo.account.name);
  expect((await loginWith({ ...own, code: "1" })).code).toBe("8701");
  expect(await loginWith(own)).toMatchObject({ code: "0", body: { domain: login["domain"] } });
  expect((await loginWith(own)).code).toBe("8701");
  const stranger = await code("13911112222");
  expect((await loginWith(stranger)).code).toBe("2535");
  expect((await loginWith(stranger)).code).toBe("2535");
});

test.each([
  ["a wrong password", { type: "username", username: "demo", password: "x" }, "2501", undefined],
  ["no password", { type: "username", username: "demo" }, "2501", undefined],
  ["an unknown type of login", { type: "constructor" }, "4000", undefined],
  [
    "an account that has expired",
    { type: "wechat", wechat: "13800002534", password: "demo1234" },
    "2534",
    { id: 2534, wechat: "13800002534" },
  ],
])("the login rejects %s", async (_, body, code, sent) => {
  const reply = await loginWith(body);
  expect(reply.code).toBe(code);
  if (sent) expect(reply.body).toEqual(sent);
});

test("a new account has its own home, and resetting its password logs out only its own phones", async () => {
  const register = (body: Fields) =>
    call("POST", "/noauth/user/registration/v2/activation", {
      modifyType: 4,
      passwdModification: body["password"],
      ...body,
    });
  const check = (username: string) =>
    call("POST", "/noauth/user/registration/verification", { type: "username", username });
  const sendCode = async (mobileNumber: string) => {
    await call("POST", "/noauth/user/sendSms", { mobileNumber });
    return control("smsCode", { phone: mobileNumber });
  };
  const reset = (wechat: string, password: string, code: string) =>
    call("PUT", "/authsec/user", { modifyType: 5, wechat, password, code });

  const lin = { type: "username", userName: "lin2024", password: "secret1" };
  expect((await check("lin2024")).code).toBe("0");
  expect([(await register({ ...lin, password: "" })).code, (await register(lin)).code]).toEqual(["4000", "0"]);
  expect([(await check("lin2024")).code, (await register(lin)).code]).toEqual(["2530", "2530"]);

  const wechat = "13955556666";
  const byPhone = { type: "wechat", wechat, password: "" };
  expect((await register(byPhone)).code).toBe("8701");
  const first = await sendCode(wechat);
  expect((await register({ ...byPhone, code: first })).code).toBe("0");
  expect((await register({ ...byPhone, code: first })).code).toBe("2521");
  expect((await loginWith({ type: "wechat", wechat, password: "" })).code).toBe("2501");
  const { body: own } = await loginWith({ type: "code", wechat, code: first });
  const headers = { token: own.token };
  const { body: home } = await call("PUT", "/authsec/user/mobile/initial", {}, headers);
  expect(home.houseList).toMatchObject([{ roomList: [{ status: "1" }], gatewayList: [], sceneList: [] }]);

  const ownPhone = await connectAs(own.brokerName, own.brokerPassword);
  await ownPhone.subscribeAsync(`${own.domain}/business/sync`);
  const told = new Promise((done) => ownPhone.on("message", (_, payload) => done(JSON.parse(String(payload)))));
  const others = vi.fn();
  phone.on("message", others);
  expect((await reset(wechat, "secret2", "1")).code).toBe("8701");
  const second = await sendCode(wechat);
  expect([(await reset(wechat, "secret2", second)).code, (await reset(wechat, "x", second)).code]).toEqual([
    "0",
    "8701",
  ]);
  expect(await told).toEqual({ cmd: "logout", data: {} });
  expect(others).not.toHaveBeenCalled();
  phone.off("message", others);
  ownPhone.end(true);
  expect((await call("PUT", "/authsec/user/mobile/initial", {}, headers)).code).toBe("2601");
  expect((await loginWith({ type: "wechat", wechat, password: "secret2" })).code).toBe("0");
});

test("an expired token can be refreshed, also twice at the same time", async () => {
  const list = () => call("GET", "/authsec/user/common/list", undefined, authorised());
  expect((await list()).code).toBe("0");
  await control("expire");
  expect((await list()).code).toBe("2601");
  const refresh = (refreshToken = login["refreshToken"]) =>
    call("POST", "/noauth/user/refreshToken", undefined, { refreshToken });
  expect((await refresh("1001.1.x")).code).toBe("2608");
  for (const { body, headers } of await Promise.all([refresh(), refresh()])) {
    login = { ...login, token: headers.get("token") };
    expect(body.token).toBe(login["token"]);
    expect((await list()).code).toBe("0");
  }
});

test("an account can change its phone number, e-mail address, name and password, and each step is checked", async () => {
  // No other test needs this account. Its logins are rejected until its password is changed.
  const { headers: sent } = await loginWith({ type: "wechat", wechat: "13800002544", password: "demo1234" });
  const post = async (path: string, body: Fields, method = "POST") =>
    (await call(method, `/authsec/user${path}`, body, { token: sent.get("token")! })).code;
  const ask = (mobileNumber: string) => post("/common/sendsms", { mobileNumber });
  const wechat = "13922223333";
  expect([await ask(demo.account.name), await ask(wechat)]).toEqual(["2521", "0"]);
  const code = await control("smsCode", { phone: wechat });
  const change = (more: Fields) => post("/phonenumber/change", { wechat, password: "demo1234", code, ...more });
  expect([await change({ password: "" }), await change({ code: "1" }), await change({})]).toEqual([
    "2501",
    "8701",
    "0",
  ]);

  expect(await post("/verificationcode", { bindWay: "demo@example.com" })).toBe("2518");
  const bindWay = "new@example.com";
  await post("/verificationcode", { bindWay });
  const mailed = await control("smsCode", { phone: bindWay });
  expect([await post("/binding", { bindWay }), await post("/binding", { bindWay, code: mailed })]).toEqual([
    "8701",
    "0",
  ]);

  const name = (username: string) => post("/username/setting", { username });
  expect([await name("lin"), await name("lin2025"), await name("lin2025")]).toEqual(["4000", "0", "2530"]);

  const told = next((message) => message["cmd"] === "logout");
  const password = (old: string) => post("", { modifyType: 6, password: old, passwdModification: "new one" }, "PUT");
  expect([await password("x"), await password("demo1234")]).toEqual(["2551", "0"]);
  await told;
  expect((await loginWith({ type: "email", email: bindWay, password: "new one" })).body).toMatchObject({
    wechat,
    userName: "lin2025",
  });
});

test("a scene changes its devices", async () => {
  const { body } = await call("PUT", "/authsec/user/mobile/initial", {}, authorised());
  const { sceneId } = body.houseList[0].sceneList.find(({ alias }: Fields) => alias === "影音");
  const { deviceKey } = await control("state", { device: "客厅氛围灯" });
  const report = next((message) => message["deviceKey"] === deviceKey);
  const reply = await call("PUT", "/authsec/user/smartscene/onclick", { houseId: 1, sceneId }, authorised());
  expect(reply.code).toBe("0");
  const changed = { switch_ch1: true, diming: 20, color: "0a1464" };
  expect(await report).toEqual({
    topic: `${gatewayOf.get(deviceKey)}/${deviceKey}`,
    message: { deviceKey, function: changed },
  });
  expect((await control("state", { device: "客厅吊灯" })).function.switch_ch1).toBe(false);
});

test("linkages react to an unlocked door, a card and a button", async () => {
  await control("house", { show: true });
  await control("clock", { at: "2027-01-04 18:30:00" });
  const lamp = async () => (await control("state", { device: "安防报警器" })).function.switch_ch1;
  const { deviceKey } = await control("state", { device: "安防报警器" });
  const passes: [action: string, body: Fields, condition: Fields][] = [
    ["unlock", { device: "安防智能门锁", user: "妈妈" }, { keyword: ["user_no"], function: { enum: ["2"] } }],
    ["event", { device: "室内机", function: { ic_card: true } }, { function: { ic_card: true } }],
    ["event", { device: "安防可视门口机", function: { button_id: 3 } }, { function: { button_id: 3 } }],
  ];
  for (const [action, body, condition] of passes) {
    const { deviceKey: door } = await control("state", { device: body["device"] });
    const expression = [{ category: "unknow", expression: [{ deviceKey: door, type: "stateless", ...condition }] }];
    const linkage = {
      ...{ houseId: 1, alias: "有人回家", flag: 1, mode: 0, triggerListV2: { relationship: "and", expression } },
      dateCondition: { time: ["18:00:00,19:00:00"] },
      actionList: [{ sort: "0", type: "controlDevice", deviceKey, function: { switch_ch1: true } }],
    };
    expect((await call("POST", "/authsec/user/smartscene/v2/add", linkage, authorised())).code).toBe("0");
    await control("state", { device: "安防报警器", on: false });
    await control(action, body);
    expect(await lamp(), JSON.stringify(body)).toBe(true);
  }
  expect((await control("state", { device: "安防智能门锁" })).function).toMatchObject({
    unlocking: true,
    user_no: "2",
  });
  await control("house");
});

test("the cloud sends keys of its remotes and stores the state that they set", async () => {
  await control("house", { show: true });
  const { body } = await call("PUT", "/authsec/user/mobile/initial", {}, authorised());
  const remotes = body.houseList[0].roomList
    .flatMap(({ deviceList }: Fields) => deviceList)
    .find(({ typeName }: Fields) => typeName === "WiFi红外转发器").vdeviceList;
  const idOf = (alias: string) => remotes.find((remote: Fields) => remote["alias"] === alias).id;
  const post = (path: string, content: Fields) => call("POST", `/authsec/user/${path}`, content, authorised());
  const statusOf = async (alias: string) =>
    (await post("vdevice/select2", { virtualDeviceId: idOf(alias) })).body["status"];

  expect(await statusOf("卧室空调")).toBe("");
  const acStatus = { acPower: 0, acMode: 1, acTemp: 8, acWindSpeed: 2, acWindDir: 1 };
  const id = idOf("卧室空调");
  expect((await post(`infrared/control/${id}`, { id, keyCode: 1, acStatus })).code).toBe("0");
  expect(JSON.parse(await statusOf("卧室空调"))).toEqual(acStatus);
  expect((await post("infrared/control/1", { id: 1, keyCode: 0 })).code).toBe("6301");

  const heat = async (acTemp: number) => {
    const key = { id: idOf("热水器"), keyCode: 0, acStatus: { acPower: 0, acTemp } };
    return (await post("infrared/cmd/control", key)).body;
  };
  expect([await heat(60), await heat(75)]).toEqual([{ code: "0" }, { code: "1" }]);
  expect(JSON.parse(await statusOf("热水器"))).toEqual({ acPower: 0, acTemp: 60 });
  await control("house");
});

test("an alarm is pushed once, and only to the phones of its user", async () => {
  const follow = (alias: string) => {
    const heard: string[] = [];
    const socket = createConnection(demo.ports.push, "127.0.0.1", () => socket.write(`${JSON.stringify({ alias })}\n`));
    socket.on("data", (text) => heard.push(...String(text).trim().split("\n")));
    return { heard, socket };
  };
  const [own, other] = [follow(login["domain"]), follow("home1")];
  await expect.poll(() => control("push")).toBe(1);
  for (const trig of [true, true, false, true]) {
    await control("state", { device: "厨房烟雾报警器", function: { trig } });
  }
  const alarm = {
    ...{ title: "报警信息", content: "厨房烟雾报警器：烟雾告警", sound: "default" },
    number: expect.any(Number),
  };
  await expect.poll(() => own.heard.map((line) => JSON.parse(line))).toEqual([alarm, alarm]);
  expect([own.heard.length, other.heard.length]).toEqual([2, 0]);

  const { deviceKey } = await control("state", { device: "厨房烟雾报警器" });
  await call("PUT", "/authsec/user/device/update", { deviceKey, push_delay_time: 600 }, authorised());
  await control("state", { device: "厨房烟雾报警器", function: { trig: false } });
  await control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  await control("state", { device: "厨房燃气报警器", function: { alarm: "mild" } });
  await expect.poll(() => own.heard.slice(2).join()).toContain("燃气泄漏");
  expect(own.heard).toHaveLength(3);
  const list = async (path: string, pagenum: number) => {
    const headers = { ...authorised(), pagenum: String(pagenum), pagesize: "3" };
    const { body } = await call(
      path ? "GET" : "PUT",
      `/authsec/user/alarminfo/${path || "getlist/"}`,
      undefined,
      headers,
    );
    return body.alarmInfoList.map(({ content }: Fields) => content.slice(-4));
  };
  expect(await list("", 1)).toEqual(["燃气泄漏", "烟雾告警", "烟雾告警"]);
  expect(await list("", 2)).toEqual(["烟雾告警"]);
  expect(await list(deviceKey, 1)).toHaveLength(3);
  for (const { socket } of [own, other]) socket.resetAndDestroy();
  await expect.poll(() => control("push")).toBe(0);
});

test("devices behind an offline gateway don't respond", async () => {
  await control("offline", { device: "二楼网关" });
  const late = new Promise((done) => setTimeout(done, 50, "silence"));
  expect(await Promise.race([send("书房台灯", { cmd: "read" }), late])).toBe("silence");
  await control("offline", { device: "二楼网关", offline: false });
  expect(await send("书房台灯", { cmd: "read" })).toMatchObject({ errorCode: 0 });
});

test("a request fails the specified number of times", async () => {
  await control("rest", { request: "GET_ALARM_LIST", code: "5000", times: 1 });
  const page = { pagenum: "1", pagesize: "10" };
  const list = () => call("PUT", "/authsec/user/alarminfo/getlist/", {}, { ...authorised(), ...page });
  expect((await list()).code).toBe("5000");
  expect((await list()).code).toBe("0");
});

test("invalid input is rejected or ignored, and the home keeps running", async () => {
  for (const port of Object.values(demo.ports))
    for (const text of ["\x10\xff\xff\xff\x7f", "\0\0\0", "POST /x HTTP/1.1\r\ncontent-length: 9\r\n\r\n{"]) {
      const socket = createConnection(port, "127.0.0.1").on("error", () => {});
      await new Promise<void>((sent) => socket.write(text, "latin1", () => sent()));
      socket.destroy();
    }
  for (const text of ["", "null", "3", "[]", "{", '{"function":3}', '{"function":{"channel_collection":[null,3]}}'])
    for (const device of ["客厅吊灯", "厨房四路执行器", "餐厅渐变调光"]) {
      const { deviceKey } = await control("state", { device });
      phone.publish(`${login["domain"]}/${gatewayOf.get(deviceKey)}/${deviceKey}/command`, text);
    }
  await control("rest", { request: "LOGIN_VERIFY", headers: { broken: "灯" }, times: 1 });
  vi.spyOn(console, "error").mockImplementationOnce(() => {});
  expect((await byPassword()).code).toBe(null);
  expect((await call("POST", "/noauth/user/login", "[]")).code).toBe("4000");
  expect((await call("PUT", "/nowhere", {})).code).toBe("4000");
  expect((await call("PUT", "/authsec/nowhere", {})).code).toBe("2601");
  expect(await send("客厅吊灯", { cmd: "read" })).toMatchObject({ errorCode: 0 });
});

test("a house with 1000 devices loads quickly, and its devices report", async () => {
  await control("house", { devices: 1000 });
  // Measures processor time, because other programs may be busy.
  const begun = process.cpuUsage();
  const { body } = await call("PUT", "/authsec/user/mobile/initial", {}, authorised());
  expect(process.cpuUsage(begun).user).toBeLessThan(500_000);
  expect(body.houseList[0].roomList.flatMap(({ deviceList }: Fields) => deviceList)).toHaveLength(1000);
  await control("reports", { perSecond: 500, devices: 10 });
  await next((message) => "switch_ch1" in (message["function"] ?? {}));
  expect(await control("reports")).toBeGreaterThan(0);
  await control("house");
});
