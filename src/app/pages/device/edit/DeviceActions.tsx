import { useState } from "react";
import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { type EditedRecord, isGateway } from "#app/catalogue/kindGroups";
import type { Navigator, Route } from "#app/navigation/stack";
import { useReplacement } from "#app/pages/adding/form/useReplacement";
import { appText, textInContext } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { deleteRecord, renameRecord } from "./editRequests";
import { leaveDeleted, leaveReplaced } from "./leaveEditPage";

export interface EditInputs {
  /** The live record. */
  data: HomeRecord;
  navigator: Navigator;
  /** Route of the edit page. */
  route: Route;
  sendRequest(request: PageRequest): void;
}

/** Delays between the user's confirmation and the request (ms). */
const RENAME_DELAY_MS = 2000;
const DELETE_DELAY_MS = 1500;
const MAX_NAME = 28;

/** Buttons that rename, replace and delete a device. */
export function DeviceActions({ data, navigator, route, sendRequest }: EditInputs) {
  const record: EditedRecord = data;
  /** `name`: initial text of the dialog for renaming. */
  const [dialog, setDialog] = useState<"delete" | { name: string }>();
  const close = () => setDialog(undefined);
  const replacement = useReplacement(navigator, () => leaveReplaced(navigator, route));

  const rename = ([name = ""]: string[]) => {
    if (!name.trim()) return toastShow(appText("名称不能为空"));
    close();
    sendRequest({
      delay: RENAME_DELAY_MS,
      send: (ok, fail) => renameRecord(record, name, ok, fail),
      okToast: appText("更改名称成功"),
      failed: () => setDialog({ name }),
    });
  };
  const remove = () => {
    close();
    sendRequest({
      delay: DELETE_DELAY_MS,
      send: (ok, fail) => deleteRecord(record, ok, fail),
      okToast: appText("删除成功"),
      done: () => leaveDeleted(navigator, route, data),
    });
  };
  return (
    <div className="acts">
      <button type="button" className="btn hit rename" onClick={() => setDialog({ name: record.alias ?? "" })}>
        {appText("重命名")}
      </button>
      {record.attachInfo?.isSupportReplace && (
        <button type="button" className="btn hit" onClick={() => replacement.replace(record)}>
          {appText("替换")}
        </button>
      )}
      <button type="button" className="btn hit danger" onClick={() => setDialog("delete")}>
        {appText("删除")}
      </button>
      {typeof dialog === "object" && (
        <AlertView
          visible
          title={appText("重命名")}
          titleOfTextinputList={[""]}
          textValueArray={[dialog.name]}
          maxLengthArray={[MAX_NAME]}
          isNullable
          okButtonAction={rename}
          cancleButtonAction={close}
        />
      )}
      <PopUpBoxModal
        visible={dialog === "delete"}
        title={textInContext("heading", "确定")}
        tipMessage={appText(isGateway(record) ? "确认删除该网关吗？与此网关绑定的设备也会删除" : "确认删除该设备吗？")}
        okButtonAction={remove}
        cancleButtonAction={close}
      />
      {replacement.views}
    </div>
  );
}
