import { useEffect, useLayoutEffect, useMemo, useSyncExternalStore } from "react";
import { session } from "#app/model/session";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { pages } from "#app/navigation/screenRegistries";
import type { Route, ScreenStack } from "#app/navigation/stack";
import { PageFrame } from "#app/pages/home/main/PageFrame";
import { fullScreen } from "#app/platform/fullScreen";
import { isEng } from "#app/translation/appText";
import { AlarmLayer } from "#app/widgets/dialogs/AlarmLayer";
import { rememberFocus, restoreFocusLater } from "#app/widgets/dialogs/Overlay";
import { ToastLayer } from "#app/widgets/dialogs/ToastLayer";
import { NetworkAlert } from "#app/widgets/frames/NetworkPromptView";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { animateRemovals } from "./animateRemovals";

function Screen({ route, stack, covered }: { route: Route; stack: ScreenStack; covered: boolean }) {
  const navigator = useMemo(() => stack.navigatorOf(route), [stack, route]);
  useLayoutEffect(() => {
    if (!covered) return;
    fullScreen.leave();
    rememberFocus();
  }, [covered]);
  // For users of a keyboard or screen reader. The page's code may still be loading.
  useEffect(() => {
    if (!covered) void pages.prepare(route.component).then(restoreFocusLater);
  }, [covered, route]);
  return (
    <CoveredContext value={covered}>
      <main className="screen" hidden={covered} inert={covered} aria-hidden={covered}>
        <PageFrame navigator={navigator} route={route} />
      </main>
    </CoveredContext>
  );
}

/** Marks the whole app as stale while the home may have changed since the last update. */
function HomeAge() {
  useModelEvents("homeAge");
  useLayoutEffect(() => void document.documentElement.classList.toggle("stale", session.outdated));
  return null;
}

/** Name and icon for the phone's home screen. Loaded with the cookie, because the host rejects unpaired clients. */
const Manifest = () => (
  <link rel="manifest" crossOrigin="use-credentials" href={isEng() ? "/en.webmanifest" : "/zh.webmanifest"} />
);

let nextKey = 0;
const keys = new WeakMap<Route, number>();
const keyOf = (route: Route): number => {
  if (!keys.has(route)) keys.set(route, nextKey++);
  return keys.get(route)!;
};

/** The root: all open screens, of which only the top one is visible, and the layers above them. */
export function App({ stack }: { stack: ScreenStack }) {
  const routes = useSyncExternalStore(stack.watch, stack.routes);
  return (
    <>
      <HomeAge />
      <NetworkAlert />
      <Manifest />
      <AlarmLayer />
      <div className="belowalarm">
        <div id="screens" ref={animateRemovals}>
          {routes.map((route, index) => (
            <Screen key={keyOf(route)} route={route} stack={stack} covered={index < routes.length - 1} />
          ))}
        </div>
        <div id="overlay-screen" ref={animateRemovals} />
        <div id="overlay-top" ref={animateRemovals} />
        <ToastLayer />
      </div>
    </>
  );
}
