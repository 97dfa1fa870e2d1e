import type { ReactNode } from "react";
import { useSettingsSaves } from "#app/pages/device/edit/useSettingsSaves";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useRequest } from "#app/widgets/hooks/useRequest";

interface FakeEditPageProps {
  leave(): void;
  changed?(): void;
  children: ReactNode;
}

/** The parts of the device edit page that a settings view uses: the save button, the loading overlay, and leaving. */
export function FakeEditPage({ leave, changed = () => {}, children }: FakeEditPageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  const { save, saveAll } = useSettingsSaves(sendRequest, leave);
  return (
    <EditPage value={{ save, changed }}>
      <button type="button" onClick={saveAll}>
        保存
      </button>
      {children}
      {loadingOverlay}
    </EditPage>
  );
}
