import { useEffect } from "react";
import { afterPaint } from "#app/base/afterPaint";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { pages } from "#app/navigation/screenRegistries";
import type { Navigator, Route } from "#app/navigation/stack";
import { openSpeech } from "#app/pages/speech/control/openSpeech";
import { preloadScreens } from "#app/platform/preloadScreens";
import { appText } from "#app/translation/appText";
import { useModelEvents } from "#app/widgets/hooks/useModel";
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

/** The tabs, and above them the button for voice control. */
export function MainView({ navigator }: { navigator: Navigator }) {
  useModelEvents("changeLanguage");
  // Preloads the other tabs, which would be white until their code has loaded, after the first one was painted.
  useEffect(
    () =>
      afterPaint(() => {
        for (const { route } of TABS) pages.prepare(route.component);
        preloadScreens();
      }),
    [],
  );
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
