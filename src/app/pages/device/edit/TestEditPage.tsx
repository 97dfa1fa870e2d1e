import type { ReactNode } from "react";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useSaves } from "./useSaves";

interface TestEditPageProps {
  leave(): void;
  changed?(): void;
  children: ReactNode;
}

/** What a settings view has around it in the device edit page, for its tests: 保存, the cover, and the leaving. */
export function TestEditPage({ leave, changed = () => {}, children }: TestEditPageProps) {
  const { ask, cover } = useRequest();
  const { save, saveAll } = useSaves(ask, leave);
  return (
    <EditPage value={{ save, changed }}>
      <button type="button" onClick={saveAll}>
        保存
      </button>
      {children}
      {cover}
    </EditPage>
  );
}
