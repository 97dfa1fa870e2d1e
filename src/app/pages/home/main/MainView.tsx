import { useEffect, useReducer } from "react";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { AppData } from "#app/model/AppData";
import { controlViews, pages } from "#app/navigation/screenRegistries";
import type { Navigator, Route } from "#app/navigation/stack";
import { openSpeech } from "#app/pages/speech/control/openSpeech";
import { preloadScreens } from "#app/platform/preloadScreens";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { PageFrame } from "./PageFrame";
import { SpeechBall } from "./SpeechBall";
import { TabBarView } from "./TabBarView";

const tab = (route: Route, picture: string, cloudOnly = false) => ({
  route,
  icon: `tabbar_${picture}_unselect`,
  selectedIcon: `tabbar_${picture}_select`,
  cloudOnly,
});

const TABS = [
  tab({ name: "我家", component: "HomePageView" }, "sence"),
  tab({ name: "房间", component: "RoomOverviewPage" }, "device"),
  tab({ name: "安防", component: "DefencePage" }, "defence"),
  tab({ name: "联动", component: "DeviceLinkagePage" }, "linkage", true),
  tab({ name: "我的", component: "MineTabView" }, "mine"),
];

/** Delay (ms) before code for later taps is loaded: until then the home that opens needs the thread. */
const PRELOAD_DELAY_MS = 1000;

/** Loads the code of all tabs, and of the control views that the home's devices open. */
function preloadCode(): void {
  for (const { route } of TABS) pages.prepare(route.component);
  const records = [...AppData.deviceMap.values(), ...AppData.vDeviceMap.values()];
  for (const view of new Set(records.map(({ attachInfo }) => attachInfo?.component ?? ""))) controlViews.prepare(view);
  preloadScreens();
}

/** The tabs, and above them the button for voice control. */
export function MainView({ navigator }: { navigator: Navigator }) {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  // Not `useModelEvents`: that would render all tabs again after each load.
  useAppEvent("changeLanguage", rerender);
  useEffect(() => {
    const timer = setTimeout(preloadCode, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  const isCloud = flags.__login__ === true;
  const tabs = TABS.filter(({ cloudOnly }) => !cloudOnly || isCloud);
  const { heading_fifth, heading_fourth, textColor_default, mainColor_default } = GlobalStyles;
  return (
    <>
      <TabBarView
        items={tabs.map(({ route, icon, selectedIcon }) => ({
          icon,
          selectedIcon,
          title: appText(route.name),
          load: () => pages.prepare(route.component),
          page: <PageFrame navigator={navigator} route={route} />,
        }))}
        navFontSize={(tabs.length === TABS.length ? heading_fifth : heading_fourth).fontSize}
        navTextColor={textColor_default}
        navTextColorSelected={mainColor_default}
      />
      {isCloud && (
        <SpeechBall
          onClick={() => openSpeech(navigator)}
          onDragStart={() => emit("speechballDragStart")}
          onDragEnd={() => emit("speechballDragEnd")}
        />
      )}
    </>
  );
}
