import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { type CustomRemoteInputs, customKinds, openTemplate } from "./customKinds";
import type { LearnType } from "./layout";
import "./remoteOwn.css";

/** Lets the user select the appliance for a new remote. */
export const CustomSelectPage = ({ navigator, data }: PageProps & CustomRemoteInputs) => (
  <SettingsPage title={appText("遥控器种类")} navigator={navigator} className="ownkinds">
    {Object.entries(customKinds).map(([learnType, { title, picture }]) => (
      <RoundKey
        key={learnType}
        label={appText(title)}
        picture={picture}
        className="big"
        onClick={() => openTemplate(replacingNavigator(navigator), learnType as LearnType, { data })}
      />
    ))}
  </SettingsPage>
);
