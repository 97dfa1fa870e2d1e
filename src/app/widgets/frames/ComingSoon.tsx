import type { ActionFormProps, PageProps } from "../../navigation/registers";
import { titleOf } from "../../navigation/titleOf";
import { appText } from "../../translation/appText";
import { NoneInfoView } from "./NoneInfoView";
import { SimpleTitleView } from "./SimpleTitleView";
import { TitleView } from "./TitleView";

const Blank = () => <NoneInfoView imageSource="home_none_device" info={appText("即将推出")} />;

/** Stands for a control or settings view that isn't there yet. */
export const ComingSoonView = () => (
  <div className="controlview">
    <p>{appText("即将推出")}</p>
  </div>
);

/** Stands for the form of an action that isn't there yet; the action stays as it is, and without one there comes none. */
export const ComingSoonForm = ({ func, frame }: ActionFormProps) =>
  frame(<ComingSoonView />, () => func ?? appText("即将推出"));

/** Stands for a page that isn't there yet. */
export function ComingSoonPage({ navigator, route }: PageProps) {
  const leave = () => {
    // Opened in place of all others, it has only the login to go back to.
    if (navigator.getCurrentRoutes().length > 1) return;
    navigator.resetTo({ name: "SMSLoginPage", component: "SMSLoginPage", data: { isQuit: true } });
  };
  return (
    <>
      <TitleView title={titleOf(route)} navigator={navigator} isShowMenu={false} leftBackButtonAction={leave} />
      <Blank />
    </>
  );
}

/** Stands for a tab that isn't there yet. */
export const ComingSoonTab = ({ title }: { title: string }) => (
  <>
    <SimpleTitleView title={title} />
    <Blank />
  </>
);
