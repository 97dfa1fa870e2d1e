import { type Appliances, applianceKinds } from "../devices/appliances";
import { inCurrentLanguage, inLanguage } from "../language/inLanguage";
import { escapeHtml, type PageSection } from "./pageLayout";

const escapedText = (text: string): string => escapeHtml(inLanguage(text));

function card(name: string): string {
  const { brand, keys } = applianceKinds[name];
  const buttons = keys.map(
    ({ label }) => `<button type="button" value="${escapeHtml(label)}">${escapedText(label)}</button>`,
  );
  return `<article data-name="${name}">
    <h3>${escapedText(name)}${brand ? `<small>${escapedText(brand)}</small>` : ""}</h3>
    <output></output>
    <div>${buttons.join("")}</div>
  </article>`;
}

/** The old appliances of the home, each with its remote. */
export const appliancesSection = (): PageSection => ({
  title: inCurrentLanguage("老电器", "Old appliances"),
  content: `<p class="hint">${inCurrentLanguage(
    "它们只听自己的红外编码。下面是各自的旧遥控器：应用在学习按键时，在这里按一下。",
    "Each obeys its own infrared codes only. Below are their old remotes: press a key here while the app learns it.",
  )}</p>
  <p class="learning" role="status" hidden>${inCurrentLanguage("正在学习：请按旧遥控器上的键", "Learning: press a key of an old remote")}</p>
  <div class="appliances">${Object.keys(applianceKinds).map(card).join("")}</div>`,
});

/** The current state of the appliances, for the page. */
export const applianceStates = ({ states, isLearning }: Appliances) => ({
  isLearning,
  seen: Object.fromEntries(
    [...states].map(([name, state]) => {
      const isOn = state["acPower"] === 0;
      const more = isOn && applianceKinds[name].shows(state);
      return [
        name,
        { isOn, text: more ? inLanguage(more) : isOn ? inCurrentLanguage("开", "On") : inCurrentLanguage("关", "Off") },
      ];
    }),
  ),
});
