import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import {
  type EditedRecord,
  isCollectorMeter,
  isLechangeCamera,
  isRenamedByGatewayRequest,
} from "#app/catalogue/kindGroups";
import { roomNameOf } from "#app/model/roomName";
import type { Navigator } from "#app/navigation/stack";
import { openRoomChoice } from "#app/pages/home/manager/openRoomChoice";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { CameraVersionRow } from "./CameraVersionRow";
import type { EditInputs } from "./DeviceActions";
import { FavoriteRow } from "./FavoriteRow";
import { GatewayRow } from "./GatewayRow";
import { identityRows } from "./identityRows";
import { ValueRow } from "./ValueRow";

/** Row with a code that gives access to the device: hidden until the user taps it. */
function SecretRow({ label, value }: { label: string; value: string }) {
  const [isShown, show] = useState(false);
  return (
    <button type="button" className="row" aria-pressed={isShown} onClick={() => show(!isShown)}>
      <span>{label}</span>
      <span className="val">{isShown ? value : "••••••"}</span>
    </button>
  );
}

function PlaceRow({ record, navigator }: { record: EditedRecord; navigator: Navigator }) {
  const { roomId, deviceKey } = record;
  const label = appText("所属房间：");
  const room = <span className="val">{roomNameOf(record)}</span>;
  if (!isCloudLogin()) return <ValueRow label={label}>{room}</ValueRow>;
  const openRooms = () => openRoomChoice(navigator, { roomId, deviceKey, isShowSave: true, data: record });
  return (
    <button type="button" className="row" onClick={openRooms}>
      <span>{label}</span>
      {room}
      <span className="go">
        <Picture name="common_click_right" className="fit" />
      </span>
    </button>
  );
}

/** Rows that are expanded below a device's name. */
export function DeviceRows({ data, navigator, sendRequest }: Omit<EditInputs, "route">) {
  const record: EditedRecord = data;
  const hasCard = record.attachInfo?.isShowHomePage && !isRenamedByGatewayRequest(record) && !isCollectorMeter(record);
  return (
    <>
      {identityRows(record).map(({ label, value, isSecret }) =>
        isSecret ? (
          <SecretRow key={label} label={label} value={String(value)} />
        ) : (
          <ValueRow key={label} label={label}>
            <span className="val">{value}</span>
          </ValueRow>
        ),
      )}
      {isLechangeCamera(record) && isCloudLogin() && <CameraVersionRow record={record} sendRequest={sendRequest} />}
      <GatewayRow record={record} sendRequest={sendRequest} />
      {Boolean(record.roomId) && <PlaceRow record={record} navigator={navigator} />}
      {hasCard && isCloudLogin() && <FavoriteRow record={record} sendRequest={sendRequest} />}
    </>
  );
}
