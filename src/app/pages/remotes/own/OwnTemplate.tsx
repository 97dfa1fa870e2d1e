import { KeypadView, PictureKey } from "#app/automation/remote/KeypadView";
import type { RemoteKey } from "#app/automation/remote/keypads";
import type { PageProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { keysOf } from "./keysOf";
import { nextKeyCode, type OwnKey } from "./layout";
import { OwnKeys } from "./OwnKeys";
import { kindOfTemplate, type OwnParams, openTeaching, ownKey, ownKinds } from "./ownKinds";

/** Offers the keys of an appliance, each to be taught, and keys of people's own. */
export function OwnTemplate({ navigator, route, data, pushType }: PageProps & OwnParams) {
  const learnType = kindOfTemplate(route.component);
  const { keys, rows, keypad } = ownKinds[learnType];
  const teach = (btnInfo: OwnKey, index?: number) =>
    openTeaching(navigator, { btnInfo, data, index, learnType, pushType });
  const tap = (key: RemoteKey) => teach(ownKey(learnType, key));
  /** Shown in the user's language, handed on as it stands. */
  const tapListed = ({ code }: RemoteKey) => {
    const place = keys!.findIndex((key) => key.code === code);
    teach(ownKey(learnType, keys![place]!), place);
  };
  const add = () => teach({ name: appText("自定义"), keyCode: nextKeyCode(keysOf(data)) });
  return (
    <SettingsPage
      title={appText("自定义")}
      navigator={navigator}
      word={appText("添加")}
      act={add}
      className="remotepage"
    >
      {keypad && <KeypadView keypad={keypad} tap={tap} />}
      {keys && <OwnKeys keys={keys.map((key) => ({ ...key, label: appText(key.label) }))} tap={tapListed} />}
      {rows && (
        <div className="keypad ownkeys">
          {rows.map((row) => (
            <div className="rounds" key={row[0]!.code}>
              {row.map((key) => (
                <PictureKey key={key.code} of={key} tap={tap} />
              ))}
            </div>
          ))}
        </div>
      )}
    </SettingsPage>
  );
}
