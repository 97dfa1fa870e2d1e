import { type ReactNode, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  gatewayFourInchSceneIconSort,
  touchControlSceneIconNum,
  touchControlSceneIconSortNum,
} from "#app/catalogue/panels/panelIcons";
import type { Fail } from "#app/communication/rest/Fetch";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { sceneTextArrayLcd } from "#app/translation/SceneText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { type NameRule, nameError, shortenName } from "#app/widgets/inputs/nameRules";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { EditableWhenReady } from "./EditableWhenReady";
import { IconNameHeader } from "./IconNameHeader";
import { openKeyIcons } from "./openKeyIcons";
import { createRetrySafeConfigure } from "./panel/createRetrySafeConfigure";
import { trackItemChanges, type VersionToSend } from "./panel/trackItemChanges";

/** Fields that every button on a panel's screen has. */
export interface KeyDraft {
  name: string;
  icon: number;
  screen: Id | undefined;
}

/** A button as it is saved. */
export interface SavedKey extends KeyDraft {
  /** Sends the configuration to a terminal. A retry after a lost reply adds no duplicate. */
  sendConfiguration: ReturnType<typeof createRetrySafeConfigure>;
  versionToSend: VersionToSend;
}

type Send = (ok: () => void, fail: Fail) => void;

interface KeyEditorProps {
  navigator: Navigator;
  /** Whether the button can be edited. Defaults to true with a cloud login, because the cloud stores the buttons. */
  isReady?: boolean;
  /** Whether the editor adds a button. */
  isNew?: boolean;
  /** Defaults to "添加按键" (add a button) or "编辑按键" (edit a button). */
  title?: string;
  initial: Partial<KeyDraft>;
  /** The stored button (see `trackItemChanges`). Omit for a new one. */
  opened?: Fields;
  rule: NameRule;
  /** Whether the name is fixed, because the button's kind determines it. */
  isNameFixed?: boolean;
  /** A fixed icon. If omitted, the user selects one of the icons for scenes. */
  picture?: string;
  /** Returns the current screens, to which the button can be moved. If omitted, it stays on its screen. */
  screens?: (() => readonly { screen_id: Id; screen_name?: string }[]) | undefined;
  /** Returns the error message for the other fields, or `undefined` if they are valid. */
  findError?(): string | undefined;
  send(key: SavedKey, ok: () => void, fail: Fail): void;
  saved?: (() => void) | undefined;
  /** Deletes the button, or only its action. `text` is the label for that. */
  clear?: { text: string; send: Send } | undefined;
  /**
   * Renders the other fields. Call `changed` after a change that needs the unsaved-changes prompt. `propose` sets the
   * name if the button has none yet.
   */
  children?(changed: () => void, propose: (name: string) => void): ReactNode;
}

/** Returns the index of an icon id in the icon selection. Unknown ids are treated as id 1. */
const iconIndexOf = (icon: number): number => touchControlSceneIconNum[icon] ?? touchControlSceneIconNum[1]!;

/** The page on which a button of a panel's screen is added, edited or deleted. */
export function KeyEditor({
  navigator,
  isReady = isCloudLogin(),
  isNew = false,
  title = appText(isNew ? "添加按键" : "编辑按键"),
  initial: start,
  opened,
  rule,
  isNameFixed = false,
  picture,
  screens: currentScreens,
  findError,
  send,
  saved,
  clear,
  children,
}: KeyEditorProps) {
  const defaultName = (icon: number) => (rule.isGiven ? shortenName(rule, sceneTextArrayLcd[iconIndexOf(icon)]!) : "");
  const [draft, setDraft] = useState<KeyDraft>(() => {
    const initial = { name: "", icon: 0, screen: undefined, ...start };
    return { ...initial, name: initial.name || defaultName(initial.icon) };
  });
  const [sendConfiguration] = useState(createRetrySafeConfigure);
  const [versionToSend] = useState(() => trackItemChanges(opened));
  const [isChoosing, setChoosing] = useState(false);
  const screens = currentScreens?.();
  const { sendRequest, ...request } = useRequest();
  const submit = (send: Send) =>
    sendRequest({
      title: appText("正在保存"),
      send,
      done() {
        saved?.();
        navigator.pop();
      },
    });
  const save = () => {
    const name = draft.name.trim();
    const error = nameError(rule, name) ?? findError?.();
    if (error) toastShow(error);
    else submit((ok, fail) => send({ ...draft, name, sendConfiguration, versionToSend }, ok, fail));
  };
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(按键配置)页面，是否保存对此页面的修改？"),
    save,
    request,
  });
  const edit = (values: Partial<KeyDraft>) => {
    changed();
    setDraft((previous) => ({ ...previous, ...values }));
  };
  const propose = (name: string) =>
    setDraft((previous) => (previous.name.trim() ? previous : { ...previous, name: shortenName(rule, name) }));
  const choosePicture = () =>
    openKeyIcons(navigator, {
      imageArray: gatewayFourInchSceneIconSort,
      imageText: sceneTextArrayLcd,
      selectedIndex: iconIndexOf(draft.icon),
      callBack(index) {
        const icon = touchControlSceneIconSortNum[index]!;
        edit({ icon, ...(draft.name === defaultName(draft.icon) && { name: defaultName(icon) }) });
      },
    });
  const close = () => setChoosing(false);
  const isSelectedScreen = ({ screen_id }: { screen_id: Id }) => sameId(screen_id, draft.screen);
  return (
    <SettingsPage title={title} {...page}>
      <EditableWhenReady isReady={isReady}>
        <IconNameHeader
          picture={picture ?? gatewayFourInchSceneIconSort[iconIndexOf(draft.icon)]!}
          choosePicture={picture === undefined ? choosePicture : undefined}
          name={draft.name}
          placeholder={appText("请输入名称")}
          note={rule.hint && appText(rule.hint)}
          rename={isNameFixed ? undefined : (name) => edit({ name })}
        />
        {screens && (
          <div className="rows">
            <CommonCell_PTP
              title={appText("屏幕")}
              value={screens.find(isSelectedScreen)?.screen_name}
              rightImage="common_click_right"
              clickAction={() => setChoosing(true)}
            />
          </div>
        )}
        {children?.(changed, propose)}
        {clear && isCloudLogin() && <DeleteButton title={clear.text} onPress={() => submit(clear.send)} />}
      </EditableWhenReady>
      <BottomSelectedModal
        isShow={isChoosing}
        title={appText("屏幕")}
        translate={String}
        dataList={(screens ?? []).map((screen) => ({
          title: screen.screen_name ?? "",
          isSelected: isSelectedScreen(screen),
          screen: screen.screen_id,
        }))}
        clickAction={({ screen }) => {
          close();
          edit({ screen });
        }}
        cancelAction={close}
      />
    </SettingsPage>
  );
}
