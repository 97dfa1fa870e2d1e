import { useState } from "react";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { stateOf } from "#app/model/stateInfo";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";

/** Returns the indexes of the users in a stored condition, which contains their numbers or names. */
function storedUsers(users: readonly Fields[], condition: Fields = {}): number[] {
  const stored = [condition["enum"] ?? condition["user_no_list"] ?? []].flat();
  const isNamed = ({ user_no, user_no_alias }: Fields) =>
    stored.some((value) => sameId(value, user_no) || sameId(value, user_no_alias));
  return users.flatMap((user, index) => (isNamed(user) ? [index] : []));
}

/** A bottom sheet in which the user selects the users of a lock who trigger a linkage. */
export function DeviceLinkageTriggerSmartLock({ device, condition, okButton, cancelButton }: TriggerPickerProps) {
  // Keep the list of when the sheet opened: a report of the lock could change the indexes.
  const [users] = useState(() => recordsIn(stateOf(device).function["user_no_list"]));
  const [selected, setSelected] = useState(() => storedUsers(users, condition));
  return (
    <SceneActionModal
      device={device}
      deviceView={() => (
        <SceneActionCell
          isMultipleChoice
          sceneActionArray={users.map(({ user_no, user_no_alias }) => String(user_no_alias || user_no))}
          selectNumberArray={selected}
          onClickCellFun={setSelected}
        />
      )}
      okButton={() =>
        selected.length > 0
          ? okButton({ enum: selected.map((index) => users[index]!["user_no"]) })
          : toastShow(appText("请选择一项"))
      }
      cancelButton={cancelButton}
    />
  );
}
