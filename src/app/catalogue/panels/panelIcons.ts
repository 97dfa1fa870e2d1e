import { CURTAIN_KINDS } from "../curtainKinds";

/*
 * Screens and buttons of wall panels store their icon as an id. Pickers show the icons in another order: `…SortNum`
 * lists the ids in that order, `…Num` maps an id to its index there.
 */

type Name = (id: number) => string;

/** Returns the icons for the ids from 0 to `length` - 1. */
const series = (length: number, name: Name): string[] => Array.from({ length }, (_, id) => name(id));

const invertOrder = (order: readonly number[]): number[] => order.map((_, id) => order.indexOf(id));

const shownScreen: Name = (id) => `screen_select_${id}`;
export const touchControlScreenIconSelectSortNum = [1, 2, 3, 0, 10, 11, 4, 5, 6, 7, 8, 9, 12];
export const touchControlScreenIconSelectNum = invertOrder(touchControlScreenIconSelectSortNum);
export const touchControlScreenIconSelectSort = touchControlScreenIconSelectSortNum.map(shownScreen);
export const touchControlScreenIconSelect = series(13, shownScreen);
export const touchControlScreenIconNoSelect = series(13, (id) => `screen_no_select_${id}`);

/** Icons for the screens of four-inch panels: for the current screen, and for the others. */
export const gatewayScreenIconSelectSortFouInch = series(5, (id) => `${id}_hilite`);
export const gatewayScreenIconSelectFouInch = series(5, String);

/** Icons for buttons that run a scene or only report. */
const sceneKey: Name = (id) => `scene_${id}`;
export const touchControlSceneIconSortNum = [
  12, 11, 28, 3, 1, 27, 4, 2, 20, 7, 8, 23, 9, 10, 18, 15, 16, 22, 17, 26, 19, 6, 5, 0, 13, 14, 24, 21, 29, 25,
];
export const touchControlSceneIconNum = invertOrder(touchControlSceneIconSortNum);
export const gatewayFourInchSceneIconSort = touchControlSceneIconSortNum.map(sceneKey);
export const gatewayFourInchSceneIcon = series(30, sceneKey);

/** Icons for buttons that control a device, by `button_type`. */
export const touchControlDeviceIcon = [
  "v_on_projector",
  "switch_on",
  "d_on_light_bright",
  "d_on_light_color",
  "d_on_curtain",
  "d_on_shutters",
  "v_on_air",
  "d_online_thermostat",
  "d_online_fan_coil",
  "d_online_thermostat_new",
  "d_on_curtain_double",
  "d_on_light_bright",
  "unknown_device",
  "d_online_thermostat_prevent_dewing_a",
  "d_heating_centralized_controller",
  "v_on_air",
  "d_backgroundMusic",
  "d_elecMeter",
  "d_on_curtain",
  "d_on_guideway_ammeter",
];

/** Icons for buttons that control a curtain, by its kind. */
export const touchControlDeviceIconGatawayFourInch = ["unknown_device", ...CURTAIN_KINDS.map(({ on }) => on)];
