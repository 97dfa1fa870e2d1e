import { useState } from "react";
import { emit } from "#app/base/events";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { AlarmMessage } from "#app/communication/requests/alarmMessagePage";
import { deleteEzvizAlarmList, getEzvizAlarmList } from "#app/communication/requests/CameraRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import { ListPage } from "#app/widgets/frames/ListPage";
import { PagedListView } from "#app/widgets/lists/PagedListView";
import { AlarmLines } from "./AlarmLines";
import { ImageAlarmModal } from "./ImageAlarmModal";
import type { CameraAlarmInputs } from "./openCameraAlarms";
import { alarmKey, useAlarmList } from "./useAlarmList";
import "./message.css";

/** Returns the URL of an alarm's photo, "" if there is none. */
function pictureOf({ remark }: AlarmMessage): string {
  const [picture] = recordsIn((parseRecord(remark)?.["body"] as Fields | undefined)?.["pictureList"]);
  return typeof picture?.["url"] === "string" ? picture["url"] : "";
}

/**
 * The alarms of one camera. Viewing them doesn't mark the home's messages as read. After deleting them, the home tab
 * checks for new messages again.
 */
export function EzvizAlarmCenter({ navigator, deviceKey }: PageProps & CameraAlarmInputs) {
  const [shownUrl, setShownUrl] = useState("");
  const { list, askToClear, views } = useAlarmList({
    load: (page, size, ok, fail) => getEzvizAlarmList(page, size, deviceKey, ok, fail),
    clear: (ok, fail) =>
      deleteEzvizAlarmList(
        deviceKey,
        (reply) => {
          ok(reply);
          emit("clearMessage");
        },
        fail,
      ),
  });
  const thumbnail = (url: string) =>
    url && (
      <button type="button" aria-label={appText("截图")} onClick={() => setShownUrl(url)}>
        <ImageFrame address={url} />
      </button>
    );
  return (
    <ListPage
      title={appText("报警信息")}
      navigator={navigator}
      onAction={askToClear}
      actionText={appText("清空")}
      className="messages ofcamera"
    >
      <PagedListView
        list={list}
        row={(alarm) => <AlarmLines key={alarmKey(alarm)} alarm={alarm} left={thumbnail(pictureOf(alarm))} />}
      />
      <ImageAlarmModal imageUrl={shownUrl} cancelCallback={() => setShownUrl("")} />
      {views}
    </ListPage>
  );
}
