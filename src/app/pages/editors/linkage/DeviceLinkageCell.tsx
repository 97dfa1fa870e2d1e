import type { SceneRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";

interface DeviceLinkageCellProps {
  linkage: SceneRecord;
  isOn: boolean;
  open(): void;
  run(): void;
  setEnabled(isOn: boolean): void;
}

/** A linkage in the list. A tap opens its editor. */
export const DeviceLinkageCell = ({ linkage, isOn, open, run, setEnabled }: DeviceLinkageCellProps) => (
  <div className={isOn ? "row item" : "row item off"}>
    <Picture name="linkage" />
    <button type="button" className="what one" onClick={open}>
      {linkage.alias}
    </button>
    {sameId(linkage.mode, 1) && (
      <button type="button" className="pill hit" onClick={run}>
        {appText("执行")}
        <PendingSpinner record={linkage} />
      </button>
    )}
    <Toggle label={linkage.alias ?? ""} isOn={isOn} onFlip={() => setEnabled(!isOn)} />
  </div>
);
