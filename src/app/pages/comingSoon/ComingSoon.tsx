import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { NoneInfoView } from "../../widgets/NoneInfoView";
import { TitleView } from "../../widgets/TitleView";

/** Stands for a control or settings view that isn't there yet. */
export const ComingSoonView = () => (
  <div className="control">
    <p>{appText("即将推出")}</p>
  </div>
);

/** Stands for a page that isn't there yet. */
export function ComingSoonPage({ navigator, route }: PageProps) {
  return (
    <>
      <TitleView title={appText(route.name)} navigator={navigator} isShowMenu={false} />
      <NoneInfoView imageSource="home_none_device" info={appText("即将推出")} />
    </>
  );
}
