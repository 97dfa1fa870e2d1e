import { useEffectEvent, useLayoutEffect, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { recordKey } from "#app/model/recordKey";
import { stateOf } from "#app/model/stateInfo";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TwoTabs } from "#app/widgets/frames/TwoTabs";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { ContactTiles } from "./ContactTiles";
import { dryContacts } from "./dryContacts";
import { openDryContact } from "./openDryContact";

const TABS = ["虚拟设备", "按键配置"] as const;
const [VIRTUAL, CONTACTS] = TABS;

/**
 * Settings of a node: its contacts, each saved from its own page, and its virtual devices, saved with the 保存 of the
 * edit page.
 */
export function FourStemNodeNew(props: SettingsViewProps) {
  const { navigator, controlRightBtnHidden } = props;
  const node = props.deviceData as DeviceRecord;
  const [tab, choose] = useState<(typeof TABS)[number]>(CONTACTS);
  const { loadingOverlay } = usePanelConfiguration(node.deviceKey, { title: appText("加载中") });
  useRecordRevision(recordKey(node));
  const showSave = useEffectEvent(controlRightBtnHidden);
  useLayoutEffect(() => showSave(tab === VIRTUAL), [tab]);

  const VirtualDevices = settingsViews.get("VirtualConfigView");
  const contacts = dryContacts(stateOf(node).configuration).map((contact) => ({
    ...contact,
    isSet: contact.signal !== 0,
  }));
  return (
    <>
      <TwoTabs tabs={TABS} selected={tab} choose={choose} />
      {tab === CONTACTS && (
        <ContactTiles contacts={contacts} open={(contact) => openDryContact(navigator, { node, contact })} />
      )}
      {/* Always mounted, because it keeps unsaved changes while the other tab is open. */}
      <div hidden={tab !== VIRTUAL}>
        <VirtualDevices {...props} />
      </div>
      {loadingOverlay}
    </>
  );
}
