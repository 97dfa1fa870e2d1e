import { Component } from "react";
import { type PageProps, pages } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { NoneInfoView } from "../../widgets/NoneInfoView";
import { RoundTextButton } from "../../widgets/RoundTextButton";
import { TitleView } from "../../widgets/TitleView";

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
          <TitleView title={route.name} navigator={navigator} isShowMenu={isLowest} />
          <div className="retry">
            <NoneInfoView info={appText("出了点问题，请重试一下吧！")} />
            <RoundTextButton title={appText("重试")} onPress={() => this.setState({ failed: false })} />
          </div>
        </>
      );
    }
    const Page = pages.get(route.component);
    return <Page {...route.params} navigator={navigator} route={route} />;
  }
}
