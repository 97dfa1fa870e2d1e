import { Suspense, useState, useSyncExternalStore } from "react";
import { Covered } from "./navigation/covered";
import { pages, pageWork } from "./navigation/registers";
import { type Route, ScreenStack } from "./navigation/stack";
import { ToastLayer } from "./widgets/ToastLayer";

function Screen({ route, stack, covered }: { route: Route; stack: ScreenStack; covered: boolean }) {
  const Page = pages.get(route.component);
  return (
    <Covered value={covered}>
      <section className="screen" hidden={covered}>
        <Suspense>
          <Page {...route.params} navigator={stack} route={route} />
        </Suspense>
      </section>
    </Covered>
  );
}

let places = 0;
const keys = new WeakMap<Route, number>();
const keyOf = (route: Route): number => {
  if (!keys.has(route)) keys.set(route, places++);
  return keys.get(route)!;
};

/** The root: every open screen, the top one visible, and the layers above them. */
export function App() {
  const [stack] = useState(() => {
    const first = new ScreenStack((component) => pageWork.get(component));
    first.push({ name: "WelcomePage", component: "WelcomePage" });
    return first;
  });
  const routes = useSyncExternalStore(stack.watch, stack.routes);
  return (
    <>
      {routes.map((route, place) => (
        <Screen key={keyOf(route)} route={route} stack={stack} covered={place < routes.length - 1} />
      ))}
      <div id="overlay-screen" />
      <div id="overlay-top" />
      <ToastLayer />
    </>
  );
}
