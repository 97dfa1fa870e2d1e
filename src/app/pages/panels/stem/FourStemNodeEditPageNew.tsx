import { useState } from "react";
import { IconNameHeader } from "#app/automation/IconNameHeader";
import { isCloudLogin } from "#app/base/flags";
import { noop } from "#app/base/noop";
import { toastShow } from "#app/base/toast";
import { stateOf } from "#app/model/stateInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { PageNote } from "#app/widgets/controls/PageNote";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameError, nameRules } from "#app/widgets/inputs/nameRules";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { CONTACT_TYPES, clearCommand, configureContact, dryContacts, findStoredState } from "./dryContacts";
import { type DryContactInputs, openContactScene } from "./openDryContact";

/** Edits a contact of a node: what is wired to it, and which of its states trigger actions. */
export function FourStemNodeEditPageNew({ navigator, node: opened, contact: id }: PageProps & DryContactInputs) {
  const node = useLiveDevice(opened);
  const contact = dryContacts(stateOf(node).configuration)[id - 1]!;
  /** The name that the user has typed and not saved yet. */
  const [typed, rename] = useState<string>();
  const name = typed ?? contact.name;
  const [signal, setSignal] = useState(contact.signal);
  const { sendRequest, loadingOverlay } = useRequest();
  // A gateway login can only read: the cloud stores the name and the type.
  const isEditable = isCloudLogin();
  const chooseSignal = isEditable ? setSignal : noop;

  const openState = (type: number, state: number) => {
    // The name is saved together with the actions of the state.
    const error = isEditable && nameError(nameRules.dryContact, name.trim() && name);
    if (error) return toastShow(error);
    openContactScene(navigator, {
      node,
      contactState: { contact: id, name, signal: type, state },
      saved: () => rename(undefined),
    });
    chooseSignal(type);
  };
  const [isClearing, setClearing] = useState(false);
  const clear = () => {
    setClearing(false);
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => configureContact(clearCommand(node.deviceKey, id), ok, fail),
      done() {
        rename(undefined);
        chooseSignal(0);
      },
      okToast: appText("清除成功"),
    });
  };
  return (
    <SettingsPage title={appText("编辑")} navigator={navigator}>
      <IconNameHeader
        picture={node.attachInfo?.iconOnline ?? ""}
        name={name}
        placeholder={appText("最长5个汉字或15个字母")}
        rename={isEditable ? rename : undefined}
      />
      {CONTACT_TYPES.map(({ type, text, states }) => (
        <div key={type} className="rows">
          <CommonCell_PTP
            title={appText(text)}
            titleStyle={{ fontWeight: 600 }}
            isOffLine={!isEditable}
            isSelected={type === signal}
            clickAction={() => chooseSignal(type)}
          />
          {states.map(([word, state]) => (
            <CommonCell_PTP
              key={state}
              title={appText(word)}
              titleStyle={findStoredState(contact, type, state) && { color: "var(--main-ink)" }}
              rightImage="common_click_right"
              clickAction={() => openState(type, state)}
            />
          ))}
          {type === signal && type !== contact.signal && (
            <PageNote text={appText("配置其中一个状态后，所选类型才会保存")} />
          )}
        </div>
      ))}
      {isEditable && contact.isStored && (
        <DeleteButton title={appText("清除按键配置")} onPress={() => setClearing(true)} />
      )}
      <PopUpBoxModal
        visible={isClearing}
        tipMessage={appText("是否清除此路的全部配置")}
        cancleButtonAction={() => setClearing(false)}
        okButtonAction={clear}
      />
      {loadingOverlay}
    </SettingsPage>
  );
}
