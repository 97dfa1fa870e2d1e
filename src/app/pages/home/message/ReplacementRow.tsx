import { sameId } from "#app/base/sameId";
import type { ReplacementEntry } from "#app/communication/requests/DeviceRequests";
import { appText } from "#app/translation/appText";

/** A replacement: the names of the old and the new device, and a button to retry if it failed. */
export const ReplacementRow = ({ entry, replaceAgain }: { entry: ReplacementEntry; replaceAgain(): void }) => (
  <div className="lined replacement">
    <div>
      <p className="twolines">
        {appText("旧设备名称：")}
        <b>{entry.oldDeviceName}</b>
      </p>
      <p className="twolines">
        {appText("新设备名称：")}
        <b>{entry.newDeviceName}</b>
      </p>
    </div>
    {sameId(entry.flag, 2) && (
      <button type="button" className="hit" onClick={replaceAgain}>
        {appText(sameId(entry.type, 0) ? "重新替换" : "继续替换")}
      </button>
    )}
  </div>
);
