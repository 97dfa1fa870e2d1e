import { asString } from "#app/base/asString";
import { isIpAddress } from "#app/base/isIpAddress";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** By the names that the router has for them. A choice is its code; "" while there is none. */
export type RouterValues = Record<string, string>;

export interface RouterRow {
  name: string;
  label: string;
  /** Texts by their codes; without them it is typed. */
  choices?: Readonly<Record<string, string>>;
  /** It is "on" or "off"; what the router doesn't tell so is chosen first. */
  isSwitch?: boolean;
  isSecret?: boolean;
  isShown?(values: RouterValues): boolean;
  /** What is wrong with what was typed. */
  faultOf?(text: string): string | undefined;
  /** What the user should know before this takes the place of what the router told. */
  warningOf?(value: string, told: string): string | undefined;
}

interface RouterSection {
  title?: string;
  /** The member of the router's record that holds these settings, where that isn't the record itself. */
  member?: string;
  rows: readonly RouterRow[];
  /** What is sent along whatever was set. */
  always?: Fields;
}

/** In the order in which the user is told of what is wrong. */
export type RouterForm = readonly RouterSection[];

const filled = (fault: string) => (text: string) => (text === "" ? fault : undefined);

const addressRow = (name: string, label: string): RouterRow => ({
  name,
  label,
  isShown: ({ adsl }) => adsl === "2",
  faultOf: (text) => (text === "" ? `${label}不能为空` : isIpAddress(text) ? undefined : `${label}不合法`),
});
const accountRow = (name: string, label: string): RouterRow => ({
  name,
  label,
  isShown: ({ adsl }) => adsl === "1",
  faultOf: filled(`${label}不能为空`),
});

function passwordFault(text: string): string | undefined {
  if (text === "") return "密码不能为空";
  if (/[\u4e00-\u9fa5\uf900-\ufa2d]/.test(text)) return "密码不能含有中文字符";
  if (text.length < 8) return "密码不能少于8位";
  return text.length > 64 ? "密码不能多于64位" : undefined;
}

/** What Wi-Fi has room for. */
const NAME_BYTES = 32;
function wifiNameFault(text: string): string | undefined {
  if (text.trim() === "") return "名称不能为空";
  return new TextEncoder().encode(text).length > NAME_BYTES ? "名称过长" : undefined;
}

const wifiName: RouterRow = { name: "wifiName", label: "WIFI名称", faultOf: wifiNameFault };
const encrypt: RouterRow = {
  name: "encrypt",
  label: "加密方式",
  choices: { 0: "不加密", 1: "WPA加密", 2: "WPA2加密", 3: "WPA加密/WPA2加密" },
  warningOf: (value) => (value === "0" ? "WiFi将没有密码，附近的人都能连接。" : undefined),
};
const wifiPW: RouterRow = {
  name: "wifiPW",
  label: "WIFI密码",
  isSecret: true,
  isShown: (values) => values["encrypt"] !== "0",
  faultOf: passwordFault,
};

/** How the router reaches the internet, and its Wi-Fi. */
export const quickSetup: RouterForm = [
  {
    title: "上网设置",
    member: "routerInterNet",
    rows: [
      {
        name: "adsl",
        label: "连接方式",
        choices: { 0: "自动获取", 1: "拨号上网", 2: "静态IP" },
        warningOf: (_, told) =>
          told === "1" || told === "2" ? "路由器会忘记原来的上网设置，换回时需要重新输入。" : undefined,
      },
      accountRow("accountPPPoE", "账户名称"),
      { ...accountRow("pwPPPoE", "账户密码"), isSecret: true },
      addressRow("staticIP", "IP地址"),
      addressRow("netMask", "子网掩码"),
      addressRow("gateway", "网关地址"),
      addressRow("dns", "DNS地址"),
    ],
  },
  { title: "无线设置", member: "routerWifiInFo", rows: [wifiName, encrypt, wifiPW], always: { signalLevel: "0" } },
];

export const wifiSettings: RouterForm = [
  {
    rows: [
      {
        name: "wifiSwitch",
        label: "WiFi开关",
        isSwitch: true,
        choices: { on: "开启", off: "关闭" },
        warningOf: (value) => (value === "off" ? "2.4G WiFi将关闭，连接它的设备会断开。" : undefined),
      },
      wifiName,
      encrypt,
      { name: "signalLevel", label: "信号强度", choices: { 0: "省电模式", 1: "标准模式", 2: "穿墙模式" } },
      wifiPW,
    ],
  },
];

export const isRowShown = ({ isShown }: RouterRow, values: RouterValues): boolean => isShown?.(values) ?? true;

const partOf = (data: Fields, { member }: RouterSection): Fields => {
  const part = member === undefined ? data : data[member];
  return isRecord(part) ? part : {};
};

/** Stands for bytes that are no text here. Saved, it would take the place of what the router really has. */
const UNREADABLE = "\u{fffd}";

function readValue({ choices }: RouterRow, told: unknown): string {
  const text = asString(told);
  return text.includes(UNREADABLE) || (choices && !Object.hasOwn(choices, text)) ? "" : text;
}

/** What the router told, to be edited. */
export const readForm = (form: RouterForm, data: Fields): RouterValues =>
  Object.fromEntries(
    form.flatMap((section) => {
      const part = partOf(data, section);
      return section.rows.map((row) => [row.name, readValue(row, part[row.name])]);
    }),
  );

/** The first thing that keeps these settings from being saved; a choice that is missing has no text. */
export function routerFormError(form: RouterForm, values: RouterValues): { row: RouterRow; text?: string } | undefined {
  for (const row of form.flatMap(({ rows }) => rows)) {
    if (!isRowShown(row, values)) continue;
    const value = values[row.name] ?? "";
    if (row.choices && value === "") return { row };
    const text = row.faultOf?.(value);
    if (text) return { row, text };
  }
  return undefined;
}

/** What the user is to confirm before these settings are saved. */
export const warningsIn = (form: RouterForm, told: RouterValues, values: RouterValues): string[] =>
  form.flatMap(({ rows }) =>
    rows.flatMap(({ name, warningOf }) => {
      const [before = "", after = ""] = [told[name], values[name]];
      return (before !== after && warningOf?.(after, before)) || [];
    }),
  );

/** The quick setup leaves the router at its lowest signal level. */
export const weakensSignal = ({ routerWifiInFo }: Fields): boolean =>
  isRecord(routerWifiInFo) && ["1", "2"].includes(asString(routerWifiInFo["signalLevel"]));

/** A setting that doesn't count is emptied. */
const settled = (rows: readonly RouterRow[], values: RouterValues): RouterValues =>
  Object.fromEntries(rows.map((row) => [row.name, isRowShown(row, values) ? (values[row.name] ?? "") : ""]));

/** The router's own record with the new settings; whatever else it holds goes back as it came. */
export function writeForm(form: RouterForm, data: Fields, values: RouterValues, opIdentification: string): Fields {
  const record: Fields = { ...data, opIdentification };
  for (const section of form) {
    const news = { ...settled(section.rows, values), ...section.always };
    if (section.member === undefined) Object.assign(record, news);
    else record[section.member] = { ...partOf(data, section), ...news };
  }
  return record;
}

/** The quick setup as options of the router's own program: those that count, and always the password. */
export const optionsOf = (values: RouterValues): RouterValues => {
  const rows = quickSetup.flatMap((section) => section.rows);
  return settled(
    rows.filter((row) => row === wifiPW || isRowShown(row, values)),
    values,
  );
};
