import { fullHeight, isAndroid, windowSize } from "../platform/phone";

const { width: W, height, ratio, framed } = windowSize();
const H = framed ? height : fullHeight();
/** A frame in a low window, such as a phone held sideways, shows less and not smaller text. */
const scale = framed ? W / 375 : Math.min(H / 667, W / 375);

/** A text size for `n` half units of the reference window of 375 x 667: always a whole or half number. */
export const customTextFontSize = (n: number): number => (Math.floor(n * scale) + 1) / 2;

const heading = (n: number) => ({ fontSize: customTextFontSize(n), color: "#494949" });

const isIphoneXScreen = !isAndroid && (H === 812 || H === 896);
const titleHeight = isAndroid ? 50 : isIphoneXScreen ? 84 : 60;

export const GlobalStyles = {
  mainColor_default: "#6fb0c1",
  mainColor_transparency: "rgba(111,176,193,0.6)",
  textColor_default: "#494949",
  textColor_offline: "#898989",
  /** Keeps the platform's own colour. */
  textColor_default_spare: undefined,
  backgroundColor_default: "white",
  backgroundColor_childView: "#f8f8f8",
  backgroundColor_bar: "#fcfcfc",
  backgroundColor_close: "rgba(227,226,223,0.8)",
  backgroundColor_textInput: "#f2f2f2",
  backgroundColor_delBtn: "#d35858",
  backgroundColor_yellow: "rgb(242,176,62)",
  BgViewColor: "#FCF9F9",
  lineColor: "#e8e8e8",
  cannotChoose: "rgba(255,255,255,0.8)",
  reportUnSuport: "rgba(180,205,213,1.0)",
  hw_color: "rgba(155,155,155,0.5)",
  hwnal_color: "rgba(155,155,155,1.0)",
  blueButtonColor: "#4a90e2",
  remoteAirBackgroundColor: "#6ea9bb",
  remoteWaterBackgroundColor: "#f5a623",
  remoteOffBackgroundColor: "#9b9b9b",
  socketOnColor: "#6ea9bb",
  socketOffColor: "#cdc9c6",
  socketGreenColor: "#7cd320",
  heading_first: heading(33),
  heading_second: heading(31),
  heading_third: heading(29),
  heading_fourth: heading(27),
  heading_fifth_state: heading(24),
  heading_fifth: heading(21),
  heading_sixth: heading(17),
  tempTextFontSize: customTextFontSize(200),
  zeroTextFontSize: customTextFontSize(50),
  isIphoneXScreen,
  TitleViewHeight: titleHeight,
  simpleTitleViewHeight: titleHeight,
  line: { width: W, height: 1, backgroundColor: "#e8e8e8" },
  shortLine: { width: W - 40, height: 1, marginLeft: 20, marginRight: 20, backgroundColor: "#e8e8e8" },
  rightImageStyle: { width: 20, height: 20 },
} as const;

export const PopSize = { width: W, height: 0.6 * H, onPhone: true } as const;

export const getDimensbyDP = (v = 0): number => Math.trunc((v * ratio) / 3);
export const getDimensbyPX = (v = 0): number => Math.trunc(v / 3);

/** Gives the stylesheet the text sizes that were worked out at start, and the window's size now. */
export function applyStyles(root: HTMLElement): void {
  const { width, height } = windowSize();
  const { heading_first, heading_second, heading_third, heading_fourth, heading_fifth_state, heading_fifth } =
    GlobalStyles;
  const sizes = {
    "--fs-1": heading_first.fontSize,
    "--fs-2": heading_second.fontSize,
    "--fs-3": heading_third.fontSize,
    "--fs-4": heading_fourth.fontSize,
    "--fs-5s": heading_fifth_state.fontSize,
    "--fs-5": heading_fifth.fontSize,
    "--fs-6": GlobalStyles.heading_sixth.fontSize,
    "--w": width,
    "--h": height,
  };
  for (const [name, size] of Object.entries(sizes)) root.style.setProperty(name, `${size}px`);
}
