import type { Fields } from "#app/base/records";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { MusicListView } from "./MusicListView";
import { musicLists } from "./musicLists";
import "./lists.css";

interface MusicListPageProps extends PageProps {
  deviceData: Fields;
  item?: Fields;
  titleName?: string;
}

/** The page of every music list. The route's `component` is the name of the list. */
export function MusicListPage({ navigator, route, deviceData, item, titleName = "" }: MusicListPageProps) {
  const { title } = musicLists[route.component]!;
  return (
    <div className="settings catalogue">
      <TitleView title={title ? appText(title) : titleName} navigator={navigator} isShowMenu={false} />
      <MusicListView navigator={navigator} name={route.component} item={item} deviceData={deviceData} />
    </div>
  );
}
