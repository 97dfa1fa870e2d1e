import { KeypadView, PictureKey } from "#app/automation/remote/KeypadView";
import type { RemoteKey } from "#app/automation/remote/keypads";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CustomKeys } from "./CustomKeys";
import { currentKeysOf } from "./currentKeysOf";
import { applianceOfTemplate, type CustomRemoteInputs, customKinds, openTeaching, toCustomKey } from "./customKinds";
import { type CustomKey, nextKeyCode } from "./layout";

/** Offers the buttons of an appliance for teaching, and custom buttons. */
export function CustomTemplate({ navigator, route, data, pushType }: PageProps & CustomRemoteInputs) {
  const learnType = applianceOfTemplate(route.component);
  const { keys, rows, keypad } = customKinds[learnType];
  const teach = (btnInfo: CustomKey, index?: number) =>
    openTeaching(navigator, { btnInfo, data, index, learnType, pushType });
  const tap = (key: RemoteKey) => teach(toCustomKey(learnType, key));
  /** The label is translated for display, but passed on as it is stored. */
  const tapListed = ({ code }: RemoteKey) => {
    const index = keys!.findIndex((key) => key.code === code);
    teach(toCustomKey(learnType, keys![index]!), index);
  };
  const add = () => teach({ name: appText("自定义"), keyCode: nextKeyCode(currentKeysOf(data)) });
  return (
    <SettingsPage
      title={appText("自定义")}
      navigator={navigator}
      actionText={appText("添加")}
      onAction={add}
      className="remotepage"
    >
      {keypad && <KeypadView keypad={keypad} tap={tap} />}
      {keys && <CustomKeys keys={keys.map((key) => ({ ...key, label: appText(key.label) }))} tap={tapListed} />}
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
