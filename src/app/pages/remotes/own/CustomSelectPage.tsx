import { inPlace } from "#app/navigation/inPlace";
import type { PageProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import type { LearnType } from "./layout";
import { type OwnParams, openTemplate, ownKinds } from "./ownKinds";
import "./remoteOwn.css";

/** Lets the user choose the appliance that a new remote is for. */
export const CustomSelectPage = ({ navigator, data }: PageProps & OwnParams) => (
  <SettingsPage title={appText("遥控器种类")} navigator={navigator} className="ownkinds">
    {Object.entries(ownKinds).map(([learnType, { title, picture }]) => (
      <RoundKey
        key={learnType}
        label={appText(title)}
        picture={picture}
        className="big"
        onClick={() => openTemplate(inPlace(navigator), learnType as LearnType, { data })}
      />
    ))}
  </SettingsPage>
);
