import type { DefenceRecord } from "../../base/records";
import { session } from "../../model/session";
import { isNormal } from "../../model/zones";
import type { Navigator } from "../../navigation/stack";
import { appText, textAbout } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { Wait } from "../../widgets/controls/Wait";
import { useMeant } from "../../widgets/hooks/useMeant";
import { usePress } from "../../widgets/hooks/usePress";
import { openZoneEditor } from "../zoneEditor/openZoneEditor";
import { isArmed, turned } from "./arming";
import { undateDefenceState } from "./sendArming";

function pictureOf(zone: DefenceRecord): string {
  if (!isNormal(zone)) return "defence_24hour_open";
  return isArmed(zone) ? "defence_normal_open" : "defence_normal_close";
}

/** Another phone may have turned it since the home was last heard: then it must not read as armed. */
function stateText(zone: DefenceRecord): string {
  if (isNormal(zone) && session.outdated) return appText("未知");
  return textAbout("zone", isArmed(zone) ? "开启" : "关闭");
}

/** The tile of a zone: a tap arms or disarms it, a long press opens it. */
export function DefenceComponent({ defence, navigator }: { defence: DefenceRecord; navigator: Navigator }) {
  const edit = () => openZoneEditor(navigator, defence);
  const target = useMeant(turned(defence));
  const press = usePress(() => undateDefenceState(defence, target()), edit);
  const isOff = defence.state === "disable" || !isArmed(defence);
  return (
    <div className={isOff ? "card off" : "card"}>
      <button type="button" className="tap" {...press}>
        <span className="txt">
          <b className="one">{defence.alias}</b>
          <i>{stateText(defence)}</i>
        </span>
        <span className="act">
          <Picture name={pictureOf(defence)} />
          <Wait record={defence} />
        </span>
      </button>
      <button type="button" className="more hit" aria-label={appText("编辑")} onClick={edit}>
        <Picture name="common_more_horizontal" />
      </button>
    </div>
  );
}
