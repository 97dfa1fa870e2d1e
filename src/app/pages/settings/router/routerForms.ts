import { asString } from "#app/base/asString";
import { isIpAddress } from "#app/base/isIpAddress";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** Values by the router's names for them. For a selection it is the code, "" if nothing is selected. */
export type RouterValues = Record<string, string>;

export interface RouterRow {
  name: string;
  label: string;
  /** Texts of the choices by their codes. If omitted, the row is a text field. */
  choices?: Readonly<Record<string, string>>;
  /** The value is "on" or "off". If the router has sent another one, the user must select it first. */
  isSwitch?: boolean;
  isSecret?: boolean;
  isShown?(values: RouterValues): boolean;
  /** Returns the error in the entered text. */
  errorOf?(text: string): string | undefined;
  /** Returns a warning to show before the value from the router (`storedValue`) is replaced. */
  warningOf?(value: string, storedValue: string): string | undefined;
}

interface RouterSection {
  title?: string;
  /** Member of the router's record that contains these settings. Defaults to the record itself. */
  member?: string;
  rows: readonly RouterRow[];
  /** Fields that are always sent with these settings. */
  always?: Fields;
}

/** The sections, in the order in which their errors are shown. */
export type RouterForm = readonly RouterSection[];

const required = (fault: string) => (text: string) => (text === "" ? fault : undefined);

const addressRow = (name: string, label: string): RouterRow => ({
  name,
  label,
  isShown: ({ adsl }) => adsl === "2",
  errorOf: (text) => (text === "" ? `${label}不能为空` : isIpAddress(text) ? undefined : `${label}不合法`),
});
const accountRow = (name: string, label: string): RouterRow => ({
  name,
  label,
  isShown: ({ adsl }) => adsl === "1",
  errorOf: required(`${label}不能为空`),
});

function passwordError(text: string): string | undefined {
  if (text === "") return "密码不能为空";
  if (/[\u4e00-\u9fa5\uf900-\ufa2d]/.test(text)) return "密码不能含有中文字符";
  if (text.length < 8) return "密码不能少于8位";
  return text.length > 64 ? "密码不能多于64位" : undefined;
}

/** Maximum length of a Wi-Fi name in bytes. */
const NAME_BYTES = 32;
function wifiNameError(text: string): string | undefined {
  if (text.trim() === "") return "名称不能为空";
  return new TextEncoder().encode(text).length > NAME_BYTES ? "名称过长" : undefined;
}

const wifiName: RouterRow = { name: "wifiName", label: "WIFI名称", errorOf: wifiNameError };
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
  errorOf: passwordError,
};

/** Internet connection and Wi-Fi of a router. */
export const quickSetup: RouterForm = [
  {
    title: "上网设置",
    member: "routerInterNet",
    rows: [
      {
        name: "adsl",
        label: "连接方式",
        choices: { 0: "自动获取", 1: "拨号上网", 2: "静态IP" },
        warningOf: (_, storedValue) =>
          storedValue === "1" || storedValue === "2" ? "路由器会忘记原来的上网设置，换回时需要重新输入。" : undefined,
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

/** Groups of settings that only make sense together: a save changes the whole group. */
export const ROWS_SAVED_TOGETHER = [
  ["adsl", "accountPPPoE", "pwPPPoE", "staticIP", "netMask", "gateway", "dns"],
  ["encrypt", "wifiPW"],
];

export const isRowShown = ({ isShown }: RouterRow, values: RouterValues): boolean => isShown?.(values) ?? true;

const sectionData = (data: Fields, { member }: RouterSection): Fields => {
  const values = member === undefined ? data : data[member];
  return isRecord(values) ? values : {};
};

/** Replaces bytes that couldn't be decoded. Saving it would overwrite the router's real value. */
const UNREADABLE = "\u{fffd}";

function readValue({ choices }: RouterRow, value: unknown): string {
  const text = asString(value);
  return text.includes(UNREADABLE) || (choices && !Object.hasOwn(choices, text)) ? "" : text;
}

/** Returns the settings from the router as the values of a form. */
export const toFormValues = (form: RouterForm, data: Fields): RouterValues =>
  Object.fromEntries(
    form.flatMap((section) => {
      const values = sectionData(data, section);
      return section.rows.map((row) => [row.name, readValue(row, values[row.name])]);
    }),
  );

/** Returns the first error that prevents saving. It has no text if a selection is missing. */
export function routerFormError(form: RouterForm, values: RouterValues): { row: RouterRow; text?: string } | undefined {
  for (const row of form.flatMap(({ rows }) => rows)) {
    if (!isRowShown(row, values)) continue;
    const value = values[row.name] ?? "";
    if (row.choices && value === "") return { row };
    const text = row.errorOf?.(value);
    if (text) return { row, text };
  }
  return undefined;
}

/** Returns the warnings that the user must confirm before saving. */
export const saveWarnings = (form: RouterForm, storedValues: RouterValues, values: RouterValues): string[] =>
  form.flatMap(({ rows }) =>
    rows.flatMap(({ name, warningOf }) => {
      const [before = "", after = ""] = [storedValues[name], values[name]];
      return (before !== after && warningOf?.(after, before)) || [];
    }),
  );

/** Whether the quick setup would lower the signal level, because it always sets the lowest one. */
export const weakensSignal = ({ routerWifiInFo }: Fields): boolean =>
  isRecord(routerWifiInFo) && ["1", "2"].includes(asString(routerWifiInFo["signalLevel"]));

/** Returns the values of the rows. Those of hidden rows are empty. */
export const visibleValues = (rows: readonly RouterRow[], values: RouterValues): RouterValues =>
  Object.fromEntries(rows.map((row) => [row.name, isRowShown(row, values) ? (values[row.name] ?? "") : ""]));

/** Returns the router's record with the new settings. All other fields are sent back unchanged. */
export function toRouterRecord(form: RouterForm, data: Fields, values: RouterValues, opIdentification: string): Fields {
  const record: Fields = { ...data, opIdentification };
  for (const section of form) {
    const changes = { ...visibleValues(section.rows, values), ...section.always };
    if (section.member === undefined) Object.assign(record, changes);
    else record[section.member] = { ...sectionData(data, section), ...changes };
  }
  return record;
}

/**
 * Returns the quick setup as options of the command that the host runs on the router: the visible settings, and the
 * password, which is empty while its row is hidden.
 */
export const optionsOf = (values: RouterValues): RouterValues => {
  const rows = quickSetup.flatMap((section) => section.rows);
  return visibleValues(
    rows.filter((row) => row === wifiPW || isRowShown(row, values)),
    values,
  );
};
