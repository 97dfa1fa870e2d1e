import { fullHeight, isAndroid, windowSize } from "#app/platform/phone";
import { palette } from "./palette";

const { width: W, ratio, framed } = windowSize();
const H = fullHeight();
/** In the frame of a wide window, a low height (a phone in landscape) doesn't make the text smaller. */
const scale = framed ? W / 375 : Math.min(H / 667, W / 375);

/**
 * Returns the text size (px) for `n` half pixels in the reference window of 375 x 667: always a whole or half number.
 */
export const customTextFontSize = (n: number): number => (Math.floor(n * scale) + 1) / 2;

const heading = (n: number) => ({ fontSize: customTextFontSize(n), color: palette.text });

const isIphoneXScreen = !isAndroid && (H === 812 || H === 896);
const titleHeight = isAndroid ? 50 : isIphoneXScreen ? 84 : 60;

/** Color of an appliance that is on. */
const ON = "#6ea9bb";

export const GlobalStyles = {
  mainColor_default: palette.main,
  mainColor_transparency: palette["main-60"],
  textColor_default: palette.text,
  textColor_offline: palette["text-off"],
  /** `undefined` keeps the platform's default color. */
  textColor_default_spare: undefined,
  backgroundColor_default: "white",
  backgroundColor_childView: palette["page-inner"],
  backgroundColor_bar: palette.bar,
  backgroundColor_close: palette.veil,
  backgroundColor_textInput: palette.field,
  backgroundColor_delBtn: palette.danger,
  backgroundColor_yellow: palette.yellow,
  BgViewColor: "#FCF9F9",
  lineColor: palette.line,
  cannotChoose: "rgba(255,255,255,0.8)",
  reportUnSuport: palette.barred,
  hw_color: palette["vacant-50"],
  hwnal_color: "rgba(155,155,155,1.0)",
  blueButtonColor: "#4a90e2",
  remoteAirBackgroundColor: ON,
  remoteWaterBackgroundColor: "#f5a623",
  remoteOffBackgroundColor: palette.vacant,
  socketOnColor: ON,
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
  line: { width: W, height: 1, backgroundColor: palette.line },
  shortLine: { width: W - 40, height: 1, marginLeft: 20, marginRight: 20, backgroundColor: palette.line },
  rightImageStyle: { width: 20, height: 20 },
} as const;

export const PopSize = { width: W, height: 0.6 * H, onPhone: true } as const;

export const getDimensbyDP = (v = 0): number => Math.trunc((v * ratio) / 3);
export const getDimensbyPX = (v = 0): number => Math.trunc(v / 3);

/** Sets the custom properties of the stylesheets: palette, text sizes as calculated at start, current window size. */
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
  for (const [name, color] of Object.entries(palette)) root.style.setProperty(`--${name}`, color);
  for (const [name, size] of Object.entries(sizes)) root.style.setProperty(name, `${size}px`);
}
