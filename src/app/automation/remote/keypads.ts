/** A button of a remote: the key code that it sends, and its label. */
export interface RemoteKey {
  code: number;
  /** In Chinese. Also the button's name for screen readers, if only the icon is visible. */
  label: string;
  /** If omitted, the button shows its label. */
  picture?: string;
}

/** Two buttons in one frame, with a common label between them. */
export interface RockerButton {
  label: string;
  up: RemoteKey;
  down: RemoteKey;
}

type Arrows = Record<"up" | "right" | "left" | "down" | "ok", RemoteKey>;

/** The layout of a remote, from top to bottom. A new kind of appliance needs one of these, not a separate page. */
export interface Keypad {
  rows: readonly (readonly RemoteKey[])[];
  pad: Arrows;
  /** At the left and right of the arrow pad. */
  sides?: readonly [RemoteKey | RockerButton, RemoteKey | RockerButton];
  back?: RemoteKey;
  /** 1 to 9, then 0. */
  digits?: readonly RemoteKey[];
}

export const isRocker = (side: RemoteKey | RockerButton): side is RockerButton => "up" in side;

const key = (code: number, label: string, picture?: string): RemoteKey => ({
  code,
  label,
  ...(picture && { picture: `key_${picture}` }),
});

/** Returns the arrow buttons and OK with these codes. */
const padOf = (up: number, down: number, left: number, right: number, ok: number): Arrows => ({
  up: key(up, "上", "up"),
  right: key(right, "右", "right"),
  left: key(left, "左", "left"),
  down: key(down, "下", "down"),
  ok: key(ok, "OK"),
});

const rocker = (label: string, up: number, down: number, [more, less] = ["up", "down"]): RockerButton => ({
  label,
  up: key(up, `${label}+`, more),
  down: key(down, `${label}-`, less),
});

const power = key(0, "开/关", "power");
const menu = key(11, "菜单", "menu");
const source = key(10, "信源", "source");

/** Buttons that TVs and set-top boxes have in common. */
const screenKeys = {
  pad: padOf(2, 3, 4, 5, 6),
  sides: [key(7, "+", "plus"), key(8, "-", "minus")],
  back: key(9, "返回", "back"),
  digits: [1, 2, 3, 4, 5, 6, 7, 8, 9, 0].map((digit) => key(digit + 14, String(digit))),
} as const;

/** The layouts for remotes that are stored in the cloud. */
export const TV_KEYPAD: Keypad = {
  rows: [
    [power, key(12, "主页", "home"), key(1, "静音", "mute")],
    [menu, source, key(13, "设置", "settings")],
  ],
  ...screenKeys,
};

export const BOX_KEYPAD: Keypad = {
  rows: [
    [power, menu, source],
    [key(12, "上一页", "page_up"), key(13, "下一页", "page_down")],
  ],
  ...screenKeys,
};

export const FAN_KEYPAD: Keypad = {
  rows: [
    [power, key(12, "主页", "home"), key(13, "菜单", "menu")],
    [key(10, "风类", "wind"), key(8, "摇头", "swing")],
  ],
  pad: padOf(1, 2, 3, 4, 5),
  sides: [key(6, "+", "plus"), key(7, "-", "minus")],
  back: key(11, "返回", "back"),
};

/**
 * Returns the layout for TVs and set-top boxes at the IR blaster of a gateway. Each remote can also switch the other
 * appliance.
 */
const channelKeypad = (first: number): Keypad => ({
  rows: [
    [key(257, "机顶盒", "box"), key(258, "电视", "tv"), key(first, "菜单", "menu")],
    [key(first + 1, "主页", "home"), key(first + 2, "静音", "mute"), key(first + 3, "退出", "back")],
  ],
  sides: [rocker("频道", first + 4, first + 5), rocker("音量", first + 6, first + 7, ["plus", "minus"])],
  pad: padOf(first + 8, first + 9, first + 10, first + 11, first + 12),
});

export const CHANNEL_TV_KEYPAD = channelKeypad(259);
export const CHANNEL_BOX_KEYPAD = channelKeypad(771);
export const CHANNEL_FAN_KEYPAD: Keypad = {
  rows: [],
  pad: { ...padOf(513, 514, 515, 516, 517), ok: key(517, "开/关", "power") },
};
export const COMMON_KEYPAD: Keypad = {
  rows: [[key(1025, "开/关", "power"), key(1026, "返回", "back")]],
  pad: padOf(1027, 1028, 1029, 1030, 1031),
};
export const PROJECTOR_KEYPAD: Keypad = {
  rows: [
    [key(7000, "开", "power"), key(7001, "关", "off"), key(7002, "搜索", "search")],
    [key(7003, "电脑", "computer"), key(7004, "视频", "video"), key(7005, "USB", "usb")],
    [key(7006, "信号源", "source"), key(7007, "自定义", "own"), key(7008, "返回", "back")],
  ],
  sides: [rocker("频道", 7100, 7101), rocker("音量", 7102, 7103, ["plus", "minus"])],
  pad: padOf(7200, 7201, 7202, 7203, 7204),
};
