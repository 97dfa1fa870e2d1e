import { GlobalStyles } from "#app/look/GlobalStyles";
import { AppData } from "#app/model/AppData";
import { isNormalZone } from "#app/model/zones";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openZoneEditor } from "#app/pages/editors/zoneEditor/openZoneEditor";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { NetworkPromptView } from "#app/widgets/frames/NetworkPromptView";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { RetryView } from "#app/widgets/frames/RetryView";
import { SimpleTitleView } from "#app/widgets/frames/SimpleTitleView";
import { WallpaperTab } from "#app/widgets/frames/WallpaperTab";
import { useHomeLoadState } from "#app/widgets/hooks/useHomeLoadState";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useTabScroll } from "#app/widgets/hooks/useTabScroll";
import { DefenceComponent } from "./DefenceComponent";
import { defenceGodKey } from "./sendArming";
import "./zone.css";

const ALL = [
  { name: "布防", picture: "defence_all_open", target: "enable" },
  { name: "撤防", picture: "defence_all_close", target: "disable" },
] as const;

const AllZones = () => (
  <>
    <h2 className="sect">
      <span>{appText("全区")}</span>
    </h2>
    <div className="cards">
      {ALL.map(({ name, picture, target }) => (
        <button key={name} type="button" className="card tap" onClick={() => defenceGodKey(target)}>
          <span className="txt">
            <b>{appText(name)}</b>
          </span>
          <span className="act">
            <Picture name={picture} />
          </span>
        </button>
      ))}
    </div>
  </>
);

/** The tab "安防" (security) with all zones. */
export function DefencePage({ navigator }: PageProps) {
  useModelEvents("defence", "homeAge");
  const { phase, retry } = useHomeLoadState();
  const overflowY = useTabScroll();
  const zones = [...AppData.defenceMap.values()];
  const isEmpty = zones.length === 0;
  const { backgroundColor_close, heading_second, textColor_default } = GlobalStyles;
  return (
    <WallpaperTab className="zones">
      <SimpleTitleView
        title={appText("安防")}
        navBackgroundColor={isEmpty ? backgroundColor_close : undefined}
        rightImage="common_add_round"
        rightLabel={appText("添加")}
        rightButtonAction={() => openZoneEditor(navigator)}
      />
      <NetworkPromptView navigator={navigator} />
      {isEmpty ? (
        <div className="empty">
          {phase === "ready" && (
            <NoneInfoView
              imageSource="none_defence"
              info={appText("未创建安防，点击 ㊉ 添加")}
              infoTextSize={heading_second.fontSize}
              infoTextColor={textColor_default}
              bgcColor={backgroundColor_close}
            />
          )}
          {phase === "failed" && <RetryView text={appText("   网络貌似不给力~\n请检查你的网络设置")} retry={retry} />}
        </div>
      ) : (
        <div className="parts">
          <section className="every">{zones.filter(isNormalZone).length > 1 && <AllZones />}</section>
          <section className="each">
            <h2 className="sect">
              <span>{appText("分区")}</span>
            </h2>
            <div className="cards" style={{ overflowY }}>
              {zones.map((zone) => (
                <DefenceComponent key={zone.defenceId} defence={zone} navigator={navigator} />
              ))}
            </div>
          </section>
        </div>
      )}
      <LoadingView isShow={phase === "loading"} />
    </WallpaperTab>
  );
}
