import { useState } from "react";
import { GlobalStyles } from "../../look/GlobalStyles";
import { AppData } from "../../model/AppData";
import { isNormal } from "../../model/zones";
import { Covered } from "../../navigation/covered";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { LoadingView } from "../../widgets/dialogs/LoadingView";
import { PopUpBoxSingleModel } from "../../widgets/dialogs/PopUpBox";
import { NetworkPromptView } from "../../widgets/frames/NetworkPromptView";
import { NoneInfoView } from "../../widgets/frames/NoneInfoView";
import { RetryView } from "../../widgets/frames/RetryView";
import { SimpleTitleView } from "../../widgets/frames/SimpleTitleView";
import { WallpaperTab } from "../../widgets/frames/WallpaperTab";
import { useHomePhase } from "../../widgets/hooks/useHomePhase";
import { useModel } from "../../widgets/hooks/useModel";
import { useTabScroll } from "../../widgets/hooks/useTabScroll";
import { openZoneEditor } from "../zoneEditor/openZoneEditor";
import { DefenceComponent } from "./DefenceComponent";
import { defenceGodKey, type Tell } from "./sendArming";
import "./zone.css";

const ALL = [
  { name: "布防", picture: "defence_all_open", target: "enable" },
  { name: "撤防", picture: "defence_all_close", target: "disable" },
] as const;

const AllZones = ({ tell }: { tell: Tell }) => (
  <>
    <h2 className="sect">
      <span>{appText("全区")}</span>
    </h2>
    <div className="cards">
      {ALL.map(({ name, picture, target }) => (
        <button key={name} type="button" className="card tap" onClick={() => defenceGodKey(target, tell)}>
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

/** The tab 安防: which parts of the home are guarded. */
export function DefencePage({ navigator }: PageProps) {
  useModel("defence", "homeAge");
  const { phase, retry } = useHomePhase();
  const overflowY = useTabScroll();
  const [told, setTold] = useState<readonly string[]>([]);
  const tell: Tell = (text) => setTold((texts) => [...texts, text]);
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
          <section className="every">{zones.filter(isNormal).length > 1 && <AllZones tell={tell} />}</section>
          <section className="each">
            <h2 className="sect">
              <span>{appText("分区")}</span>
            </h2>
            <div className="cards" style={{ overflowY }}>
              {zones.map((zone) => (
                <DefenceComponent key={zone.defenceId} defence={zone} navigator={navigator} tell={tell} />
              ))}
            </div>
          </section>
        </div>
      )}
      <LoadingView isShow={phase === "loading"} />
      {/* Whoever has armed the home may be elsewhere by the time it answers. */}
      <Covered value={false}>
        <PopUpBoxSingleModel
          visible={told.length > 0}
          tipMessage={told[0]}
          buttonAction={() => setTold((texts) => texts.slice(1))}
        />
      </Covered>
    </WallpaperTab>
  );
}
