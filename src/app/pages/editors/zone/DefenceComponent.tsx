import { sensorProblems } from "#app/automation/sensorProblems";
import { isGatewayLogin } from "#app/base/flags";
import type { DefenceRecord } from "#app/base/records";
import { ANY_RECORD } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import { isNormalZone } from "#app/model/zones";
import type { Navigator } from "#app/navigation/stack";
import { openZoneEditor } from "#app/pages/editors/zoneEditor/openZoneEditor";
import { stateClasses } from "#app/pages/home/card/cardClasses";
import { appText, textInContext } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { useLastSeenValue } from "#app/widgets/hooks/useLastSeenValue";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { usePress } from "#app/widgets/hooks/usePress";
import { isArmed, nextZoneState } from "./arming";
import { undateDefenceState } from "./sendArming";

/**
 * Returns whether the state of a zone is unknown: another phone may have changed it since the last report. Such a zone
 * must not be shown as armed.
 */
const isStateUnknown = (zone: DefenceRecord): boolean =>
  isNormalZone(zone) &&
  (session.outdated || (isGatewayLogin() && !session.knownZones.includes(String(zone.defenceId))));

function pictureOf(zone: DefenceRecord): string {
  if (!isNormalZone(zone)) return "defence_24hour_open";
  if (isStateUnknown(zone)) return "defence_normal_unknown";
  return isArmed(zone) ? "defence_normal_open" : "defence_normal_close";
}

function stateText(zone: DefenceRecord, hasSensorProblems: boolean): string {
  const state = isStateUnknown(zone) ? appText("未知") : textInContext("zone", isArmed(zone) ? "开启" : "关闭");
  return hasSensorProblems ? `${state}|${appText("离线")}` : state;
}

interface ZoneTileProps {
  defence: DefenceRecord;
  navigator: Navigator;
}

/** The tile of a zone. A tap arms or disarms the zone, a long press opens its editor. */
export function DefenceComponent({ defence, navigator }: ZoneTileProps) {
  // Sensor problems depend on the records of the sensors and their gateways.
  useRecordRevision(ANY_RECORD);
  const hasSensorProblems = sensorProblems(defence) !== undefined;
  const state = stateText(defence, hasSensorProblems);
  const edit = () => openZoneEditor(navigator, defence);
  const target = useLastSeenValue(nextZoneState(defence));
  const press = usePress(() => undateDefenceState(defence, target()), edit);
  const isOff = defence.state === "disable" || !isArmed(defence);
  return (
    <div className={isOff ? "card off" : "card"}>
      <button type="button" className="tap" {...press}>
        <span className="txt">
          <b className="one">{defence.alias}</b>
          <i className={stateClasses(state)}>{state}</i>
        </span>
        <span className="act">
          <Picture name={pictureOf(defence)} look={hasSensorProblems ? "offline" : undefined} />
          <PendingSpinner record={defence} />
        </span>
      </button>
      <button
        type="button"
        className="more hit"
        aria-label={appText("编辑")}
        aria-description={defence.alias}
        onClick={edit}
      >
        <Picture name="common_more_horizontal" />
      </button>
    </div>
  );
}
