import type { ActionLabel, ItemTarget } from "#app/base/attachInfo";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { stateOf } from "#app/model/stateInfo";
import { onOffText } from "../actions";
import { describe, type ReportedState } from "../describe";
import { triggerBlock } from "../triggers";

/** Returns the names of the users who trigger the linkage by unlocking. The lock stores these names. */
function usersLabel(stored: Fields | undefined, { deviceModel }: ItemTarget): ActionLabel {
  const selectedUsers = [stored?.["enum"] ?? stored?.["user_no_list"] ?? []].flat();
  const users = deviceModel ? recordsIn(stateOf(deviceModel).function["user_no_list"]) : [];
  const names = users
    .filter(({ user_no, user_no_alias }) =>
      selectedUsers.some((user) => sameId(user, user_no) || sameId(user, user_no_alias)),
    )
    .map(({ user_no, user_no_alias }) => `${user_no_alias || user_no} `);
  return { message: names.join(""), selectedIndex: 0 };
}

export const smartLockObj = describe<ReportedState<"unlocking" | "user_no">>({
  picture: "d_on_smart_socket",
  group: "security",
  component: "SmartLockControlPage",
  configComponent: "SmartLock",
  isShowSaveBtn: true,
  reportRule: "plcConverter",
  switchStateString: (state) => onOffText(state.unlocking),
  deviceLink: triggerBlock("DeviceLinkageTriggerSmartLock", {
    unknow: { keyword: ["user_no"], charType: "string", label: usersLabel },
  }),
});
