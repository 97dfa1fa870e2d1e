import { inCurrentLanguage } from "../language/inLanguage";
import type { ServerReply, ServerRequest } from "../network/server";
import { escapeHtml } from "../newDevicesPage/pageLayout";
import type { RouterSetup } from "./RouterSetup";

const modes = () => inCurrentLanguage(["自动获取", "拨号上网", "静态IP"], ["Automatic", "Dial-up", "Static IP"]);
const encryptions = () => [inCurrentLanguage("不加密", "None"), "WPA", "WPA2", "WPA/WPA2"];

/** The router's admin page, with the current settings. */
export function adminPage({ settings: { internet, wifi } }: RouterSetup, { path }: ServerRequest): ServerReply {
  if (path !== "/") return { status: 404 };
  const title = inCurrentLanguage("路由器", "Router");
  const rows = [
    [inCurrentLanguage("上网方式", "Internet"), modes()[Number(internet["adsl"])]],
    [inCurrentLanguage("IP地址", "IP address"), internet["staticIP"]],
    [inCurrentLanguage("账户名称", "Account"), internet["accountPPPoE"]],
    [
      inCurrentLanguage("无线网络", "Wi-Fi"),
      wifi["wifiSwitch"] === "on" ? inCurrentLanguage("开", "On") : inCurrentLanguage("关", "Off"),
    ],
    [inCurrentLanguage("WIFI名称", "Wi-Fi name"), wifi["wifiName"]],
    [inCurrentLanguage("加密方式", "Encryption"), encryptions()[Number(wifi["encrypt"])]],
  ].filter(([, value]) => value);
  const list = rows.map(([name, value]) => `<dt>${name}</dt><dd>${escapeHtml(value)}</dd>`).join("");
  const content = `<!doctype html>
<html lang="${inCurrentLanguage("zh-CN", "en")}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<link rel="icon" href="data:,">
<style>
body { margin: 0; padding: 24px 20px; font: 15px/1.5 system-ui, sans-serif; color: #494949; background: #f3f8f9 }
h1 { margin: 0 0 16px; font-size: 22px; color: #24505c }
dl { display: grid; grid-template-columns: auto 1fr; gap: 14px 20px; margin: 0; padding: 18px; border-radius: 10px; background: #fff }
dt { color: #6c7a7e }
dd { margin: 0; text-align: end; overflow-wrap: anywhere }
</style>
<h1>${title}</h1>
<dl>${list}</dl>
</html>`;
  return { headers: { "content-type": "text/html; charset=utf-8" }, content };
}
