import type { ReactNode } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import "./cameraAdd.css";

interface CameraNetworkPageProps {
  navigator: Navigator;
  /** The connection methods, each with a tab. */
  ways: readonly string[];
  way: string;
  choose?(way: string): void;
  children: ReactNode;
}

/** Frame of the pages that connect a new camera to the network. */
export const CameraNetworkPage = ({ navigator, ways, way, choose, children }: CameraNetworkPageProps) => (
  <SettingsPage title={appText("配置WiFi")} navigator={navigator} className="cameranetwork">
    <div className="subtabs" role="tablist">
      {ways.map((option) => (
        <button type="button" role="tab" key={option} aria-selected={option === way} onClick={() => choose?.(option)}>
          {appText(option)}
        </button>
      ))}
    </div>
    {children}
  </SettingsPage>
);
