import type { SceneRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { Toggle } from "../../widgets/controls/Toggle";
import { Wait } from "../../widgets/controls/Wait";

interface DeviceLinkageCellProps {
  linkage: SceneRecord;
  isOn: boolean;
  open(): void;
  run(): void;
  turn(isOn: boolean): void;
}

/** A linkage in the list: a tap opens it. */
export const DeviceLinkageCell = ({ linkage, isOn, open, run, turn }: DeviceLinkageCellProps) => (
  <div className={isOn ? "row item" : "row item off"}>
    <Picture name="linkage" />
    <button type="button" className="what one" onClick={open}>
      {linkage.alias}
    </button>
    {sameId(linkage.mode, 1) && (
      <button type="button" className="pill hit" onClick={run}>
        {appText("执行")}
        <Wait record={linkage} />
      </button>
    )}
    <Toggle label={linkage.alias ?? ""} isOn={isOn} onFlip={() => turn(!isOn)} />
  </div>
);
