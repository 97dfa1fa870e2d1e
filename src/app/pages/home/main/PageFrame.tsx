import { routeTitle } from "#app/navigation/routeTitle";
import { type PageProps, pages } from "#app/navigation/screenRegistries";
import { ErrorBoundary, FailedView } from "#app/widgets/frames/ErrorBoundary";
import { TitleView } from "#app/widgets/frames/TitleView";

function FailedPage({ navigator, route }: PageProps) {
  const isLowest = navigator.getCurrentRoutes().indexOf(route) <= 0;
  return (
    <>
      <TitleView title={routeTitle(route)} navigator={navigator} isShowMenu={isLowest} />
      <FailedView />
    </>
  );
}

/** Renders the page of a route, with an error boundary around it. */
export function PageFrame({ navigator, route }: PageProps) {
  const Page = pages.get(route.component);
  return (
    <ErrorBoundary standIn={<FailedPage navigator={navigator} route={route} />}>
      <Page {...route.params} navigator={navigator} route={route} />
    </ErrorBoundary>
  );
}
