import { Component } from "react";
import { type PageProps, pages } from "../../navigation/registers";
import { titleOf } from "../../navigation/titleOf";
import { appText } from "../../translation/appText";
import { RetryView } from "../../widgets/frames/RetryView";
import { TitleView } from "../../widgets/frames/TitleView";

/** Shows the page that a route names. One that can't be loaded or fails leaves the others standing. */
export class PageFrame extends Component<PageProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override render() {
    const { navigator, route } = this.props;
    if (this.state.failed) {
      const isLowest = navigator.getCurrentRoutes().indexOf(route) <= 0;
      return (
        <>
          <TitleView title={titleOf(route)} navigator={navigator} isShowMenu={isLowest} />
          {/* A browser doesn't ask a second time for code that didn't come. */}
          <RetryView text={appText("出了点问题，请重试一下吧！")} retry={() => location.reload()} />
        </>
      );
    }
    const Page = pages.get(route.component);
    return <Page {...route.params} navigator={navigator} route={route} />;
  }
}
