import type { ReactNode } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import "./cameraAdd.css";

interface CameraNetworkPageProps {
  navigator: Navigator;
  /** The ways into a network. */
  ways: readonly string[];
  way: string;
  choose?(way: string): void;
  children: ReactNode;
}

/** The frame in which a new camera gets its network. */
export const CameraNetworkPage = ({ navigator, ways, way, choose, children }: CameraNetworkPageProps) => (
  <SettingsPage title={appText("配置WiFi")} navigator={navigator} className="cameranetwork">
    <div className="subtabs" role="tablist">
      {ways.map((own) => (
        <button type="button" role="tab" key={own} aria-selected={own === way} onClick={() => choose?.(own)}>
          {appText(own)}
        </button>
      ))}
    </div>
    {children}
  </SettingsPage>
);
