import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import type { SystemMessageInputs } from "./openSystemMessage";
import "./message.css";

/** Full text of an announcement. */
export const SystemMessageDetailPage = ({ navigator, data }: PageProps & SystemMessageInputs) => (
  <div className="settings messages">
    <TitleView title={appText("系统消息")} navigator={navigator} isShowMenu={false} />
    <article>
      <h1>{data.title}</h1>
      <small>{data.createTime}</small>
      <p>{data.message}</p>
    </article>
  </div>
);
