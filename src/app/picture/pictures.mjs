/* Every picture of the app, drawn from icon paths. picture('switch_on') returns SVG text; pictureUrl() the same as an <img> address.
   A new device kind is one row in DEVICE: name: [icon path, tint, look]. The look may be left out; it is then 'on'. */
import {
  mdiAccessPoint,
  mdiAccount,
  mdiAccountGroup,
  mdiAccountOutline,
  mdiAirFilter,
  mdiAirPurifier,
  mdiAlarmLight,
  mdiArrowOscillating,
  mdiArrowOscillatingOff,
  mdiBalcony,
  mdiBed,
  mdiBedDouble,
  mdiBedKing,
  mdiBedSingle,
  mdiBellOutline,
  mdiBookshelf,
  mdiBottleWine,
  mdiBullhornOutline,
  mdiBunkBed,
  mdiCctv,
  mdiChartDonut,
  mdiCheckCircle,
  mdiChevronDown,
  mdiChevronLeft,
  mdiChevronRight,
  mdiCircleOutline,
  mdiClose,
  mdiCloudOffOutline,
  mdiCoatRack,
  mdiCog,
  mdiCogOutline,
  mdiCountertop,
  mdiCurrentAc,
  mdiCurtains,
  mdiCurtainsClosed,
  mdiDeskLamp,
  mdiDevices,
  mdiDoor,
  mdiDoorbellVideo,
  mdiDoorClosed,
  mdiDoorClosedLock,
  mdiDoorOpen,
  mdiDoorSliding,
  mdiDoorSlidingOpen,
  mdiDotsHorizontal,
  mdiDumbbell,
  mdiFan,
  mdiFanSpeed1,
  mdiFanSpeed2,
  mdiFanSpeed3,
  mdiFlash,
  mdiFridge,
  mdiGamepadVariant,
  mdiGarageOpenVariant,
  mdiGarageVariant,
  mdiGasBurner,
  mdiGate,
  mdiHanger,
  mdiHeatingCoil,
  mdiHeatWave,
  mdiHelpRhombusOutline,
  mdiHistory,
  mdiHome,
  mdiHomeExportOutline,
  mdiHomeVariant,
  mdiHomeVariantOutline,
  mdiHvac,
  mdiHvacOff,
  mdiInformationOutline,
  mdiLeaf,
  mdiLightbulb,
  mdiLightbulbGroup,
  mdiLightbulbOff,
  mdiLightbulbOn,
  mdiLightbulbOutline,
  mdiLightningBolt,
  mdiLightningBoltOutline,
  mdiLightSwitch,
  mdiLock,
  mdiLockOpenVariant,
  mdiLockOutline,
  mdiMagnify,
  mdiMenu,
  mdiMessageTextOutline,
  mdiMeterElectric,
  mdiMinus,
  mdiMotionSensor,
  mdiMovieOpen,
  mdiMusic,
  mdiPackageVariantClosed,
  mdiPalette,
  mdiPause,
  mdiPlus,
  mdiPlusCircleOutline,
  mdiPotSteam,
  mdiPower,
  mdiPowerSocketCh,
  mdiProjector,
  mdiProjectorOff,
  mdiProjectorScreen,
  mdiProjectorScreenOff,
  mdiRadiator,
  mdiRadioTower,
  mdiRemote,
  mdiRollerShade,
  mdiRollerShadeClosed,
  mdiRouterWireless,
  mdiRun,
  mdiSetTopBox,
  mdiShieldHome,
  mdiShieldHomeOutline,
  mdiShieldLock,
  mdiShieldOffOutline,
  mdiShower,
  mdiSilverwareForkKnife,
  mdiSineWave,
  mdiSmokeDetectorVariant,
  mdiSnowflake,
  mdiSofa,
  mdiSofaOutline,
  mdiSofaSingle,
  mdiSortVariant,
  mdiSpeaker,
  mdiSpeedometer,
  mdiStairs,
  mdiStar,
  mdiStarOutline,
  mdiSunSnowflakeVariant,
  mdiTableChair,
  mdiTablet,
  mdiTabletDashboard,
  mdiTea,
  mdiTeddyBear,
  mdiTelevision,
  mdiTelevisionClassic,
  mdiTheater,
  mdiThermometer,
  mdiThermometerWater,
  mdiThermostat,
  mdiTimerOutline,
  mdiToilet,
  mdiTree,
  mdiUpdate,
  mdiWashingMachine,
  mdiWaterAlert,
  mdiWaterBoiler,
  mdiWaterPercent,
  mdiWeatherNight,
  mdiWeatherSunsetUp,
  mdiWeatherWindy,
  mdiWhiteBalanceSunny,
  mdiWifiOff,
  mdiWindowClosedVariant,
  mdiWindowOpenVariant,
} from "@mdi/js";

/* Tints: a to b fills a live picture from top to bottom, pale is the quiet ground, deep the glyph on it (and text of that meaning on white). */
export const TINT = {
  light: { a: "#f6ad48", b: "#df9130", pale: "#ffefdb", deep: "#c2740c" },
  heat: { a: "#eb885c", b: "#d16d4c", pale: "#ffece3", deep: "#b4593a" },
  climate: { a: "#5b9fd4", b: "#3b88b8", pale: "#e4f2fc", deep: "#357aa8" },
  shade: { a: "#63adbf", b: "#43909f", pale: "#e3f2f5", deep: "#35808f" },
  media: { a: "#a37fbf", b: "#8769a8", pale: "#f3ecfa", deep: "#7f61a0" },
  power: { a: "#5eb08a", b: "#4b976c", pale: "#e4f4eb", deep: "#3a8360" },
  alarm: { a: "#e3685e", b: "#c74e50", pale: "#ffe9e6", deep: "#b8474a" },
  panel: { a: "#8297a2", b: "#667b85", pale: "#ecf1f4", deep: "#5f737d" },
};

const svg = (w, h, body) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}">${body}</svg>`;
/* An icon path (24 grid) centred on x, y and s wide. */
export const glyph = (d, fill, x, y, s) =>
  `<path fill="${fill}" fill-rule="evenodd" transform="translate(${x - s / 2} ${y - s / 2}) scale(${+(s / 24).toFixed(4)})" d="${d}"/>`;

/* Glyphs the icon set lacks, on the same 24 grid. */
const box = (x, y, w, h, r) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1-${r} ${r}h-${w - 2 * r}a${r} ${r} 0 0 1-${r}-${r}v-${h - 2 * r}a${r} ${r} 0 0 1 ${r}-${r}z`;
/* Wall panel with n keys: a plate with the keys cut out of it. */
const keys = (n) =>
  box(3, 3, 18, 18, 3.5) +
  {
    1: box(6.5, 6.5, 11, 11, 1.6),
    2: box(6, 6, 5.2, 12, 1.4) + box(12.8, 6, 5.2, 12, 1.4),
    3: [5.6, 10.3, 15].map((x) => box(x, 6, 3.4, 12, 1.2)).join(""),
    4: [6, 12.8].map((x) => [6, 12.8].map((y) => box(x, y, 5.2, 5.2, 1.3)).join("")).join(""),
    5:
      [6, 12.8].map((x) => box(x, 6, 5.2, 5.2, 1.3)).join("") +
      [5.6, 10.3, 15].map((x) => box(x, 12.8, 3.4, 5.2, 1.1)).join(""),
    6: [5.6, 10.3, 15].map((x) => [6, 12.8].map((y) => box(x, y, 3.4, 5.2, 1.1)).join("")).join(""),
  }[n];
/* Split air conditioner: the unit with its outlet, and three streams of air. */
const aircon =
  box(2, 4, 20, 10, 2.4) + box(5, 10, 14, 1.6, 0.8) + [6.4, 11.1, 15.8].map((x) => box(x, 16, 1.8, 4.4, 0.9)).join("");
/* Window shade: a rail, and slats from the top down to y. gap is the slit between slats; lean makes the slats slope (sloping roof). */
const shade = (to, pitch, bar, lean = 0) => {
  let d = box(2, 3, 20, 2, 0.8);
  for (let y = 6.2; y + bar <= to; y += pitch)
    d += `M${4 + (lean * (y - 6)) / 15} ${y}h${16 - (2 * lean * (y - 6)) / 15}v${bar}h-${16 - (2 * lean * (y - 6)) / 15}z`;
  return d;
};
const comb = (to) => {
  let d = box(2, 3, 20, 2, 0.8);
  for (let y = 6.2; y + 3.4 <= to; y += 3.8) d += `M4 ${y + 1.7}l1.6-1.7h12.8l1.6 1.7-1.6 1.7H5.6z`;
  return d;
};

const sheen = (t) =>
  `<defs><linearGradient id="p-${t}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${TINT[t].a}"/><stop offset="1" stop-color="${TINT[t].b}"/></linearGradient></defs>`;
const badge = (d, c) =>
  `<circle cx="40" cy="39" r="8.5" fill="#fff"/><circle cx="40" cy="39" r="7" fill="${c}"/>${glyph(d, "#fff", 40, 39, 10)}`;

/* Family device, 50 x 50: a disc and a glyph. Filled means live; everything else stays quiet. */
function device(d, tint = "panel", look = "on") {
  const t = TINT[tint],
    disc = (f) => `<circle cx="25" cy="25" r="22" fill="${f}"/>`;
  return svg(
    50,
    50,
    {
      on: () => sheen(tint) + disc(`url(#p-${tint})`) + glyph(d, "#fff", 25, 25, 26),
      plain: () => disc(t.pale) + glyph(d, t.deep, 25, 25, 26),
      stop: () => disc(t.pale) + glyph(d, t.deep, 25, 25, 26) + badge(mdiPause, t.b),
      off: () => disc("#fff") + disc("#49494914") + glyph(d, "#7d868b", 25, 25, 26),
      offline: () =>
        `<circle cx="25" cy="25" r="21.25" fill="#ffffff66" stroke="#898989" stroke-opacity=".45" stroke-width="1.5" stroke-dasharray="3.4 3.28"/>` +
        glyph(d, "#a3a8ab", 25, 25, 24) +
        badge(mdiWifiOff, "#898989"),
    }[look](),
  );
}
/* Family scene, 50 x 50: the quiet disc, so that the turning ring of a run fits round it. */
const scene = (d, tint = "shade") => device(d, tint, "plain");
/* Family tile, 40 x 40: a place to go, in menus and settings rows. */
const tile = (d, tint = "shade") =>
  svg(
    40,
    40,
    `<rect x="3" y="3" width="34" height="34" rx="10" fill="${TINT[tint].pale}"/>` +
      glyph(d, TINT[tint].deep, 20, 20, 21),
  );
/* Family line, 24 x 24: a bare glyph for bars, rows and the room column; currentColor when drawn inline. */
const line = (d, fill = "currentColor") => svg(24, 24, glyph(d, fill, 12, 12, 24));
/* Family blank, 120 x 120: the picture of an empty list. */
const blank = (d) =>
  svg(
    120,
    120,
    `<circle cx="60" cy="60" r="46" fill="#e3f2f5"/><circle cx="98" cy="26" r="7" fill="#e3f2f5"/><circle cx="18" cy="92" r="5" fill="#e3f2f5"/><circle cx="108" cy="44" r="3" fill="#b7dce5"/>${glyph(d, "#6fb0c1", 60, 60, 50)}`,
  );

export const DEVICE = {
  unknown_device: [mdiHelpRhombusOutline, "panel", "plain"],
  // lamps, switches, loads
  switch_on: [mdiLightbulb, "light"],
  switch_off: [mdiLightbulb, "light", "off"],
  d_on_light_bright: [mdiLightbulbOn, "light"],
  d_on_light_color: [mdiPalette, "light"],
  switch: [mdiLightSwitch, "power"],
  socket: [mdiPowerSocketCh, "power"],
  d_on_smart_socket: [mdiLock, "power", "plain"],
  d_on_powerTimeController: [mdiTimerOutline, "power"],
  exhaustFan: [mdiFan, "climate"],
  v_on_fan: [mdiFan, "climate"],
  cleaner: [mdiAirPurifier, "climate"],
  v_on_air: [aircon, "climate"],
  v_on_tv: [mdiTelevision, "media"],
  v_on_box: [mdiSetTopBox, "media"],
  v_on_projector: [mdiProjector, "media"],
  cooker: [mdiPotSteam, "heat"],
  ice: [mdiFridge, "climate"],
  heater: [mdiWaterBoiler, "heat"],
  washing: [mdiWashingMachine, "climate"],
  // curtains, windows, doors: open, closed, stopped
  d_on_curtain: [mdiCurtains, "shade"],
  d_off_curtain: [mdiCurtainsClosed, "shade", "off"],
  d_stop_curtain: [mdiCurtains, "shade", "stop"],
  d_on_curtain_double: [mdiCurtains, "shade"],
  d_stop_curtain_double: [mdiCurtains, "shade", "stop"],
  d_on_shutters: [mdiRollerShade, "shade"],
  d_off_shutters: [mdiRollerShadeClosed, "shade", "off"],
  d_on_curtain_baiye: [shade(21, 2.6, 1.5), "shade"],
  d_on_curtain_fengchao: [comb(14.5), "shade"],
  d_off_curtain_fengchao: [comb(22), "shade", "off"],
  d_stop_curtain_fengchao: [comb(18), "shade", "stop"],
  d_on_curtain_banma: [shade(14, 3.8, 2.6), "shade"],
  d_off_curtain_banma: [shade(22, 3.8, 2.6), "shade", "off"],
  d_stop_curtain_banma: [shade(18, 3.8, 2.6), "shade", "stop"],
  d_on_curtain_tianpeng: [shade(14, 3.4, 2.6, 4), "shade"],
  d_off_curtain_tianpeng: [shade(22, 3.4, 2.6, 4), "shade", "off"],
  d_stop_curtain_tianpeng: [shade(18, 3.4, 2.6, 4), "shade", "stop"],
  d_on_push_win: [mdiWindowOpenVariant, "shade"],
  d_on_hanger: [mdiHanger, "shade"],
  d_on_largedoor: [mdiDoorSlidingOpen, "shade"],
  d_off_largrdoor: [mdiDoorSliding, "shade", "off"],
  d_pause_largedoor: [mdiDoorSlidingOpen, "shade", "stop"],
  // climate
  d_online_thermostat: [mdiThermostat, "climate"],
  d_online_thermostat_new: [mdiThermostat, "climate"],
  d_online_thermostat_prevent_dewing_a: [mdiThermostat, "climate"],
  d_online_thermostat_prevent_dewing_c: [mdiThermostat, "climate"],
  d_online_fan_coil: [mdiHvac, "climate"],
  d_online_vrv: [aircon, "climate"],
  d_online_natherNewWindControllerL2E: [mdiAirFilter, "climate"],
  d_online_sinoclanNewWindController: [mdiAirFilter, "climate"],
  d_online_elecFloorHeatingTemControlPanel: [mdiHeatingCoil, "heat"],
  d_on_floor_heating_centralized_controller_vr: [mdiHeatWave, "heat"],
  d_heating_centralized_controller: [mdiRadiator, "heat"],
  // meters
  collectorMeter: [mdiMeterElectric, "power", "plain"],
  d_elecMeter: [mdiMeterElectric, "power", "plain"],
  d_on_guideway_ammeter: [mdiMeterElectric, "power"],
  d_on_electric_monitor: [mdiMeterElectric, "power"],
  // sensors and alarms: red is kept for an alarm that sounds
  smoke_lot: [mdiSmokeDetectorVariant, "panel", "plain"],
  gas_heiman: [mdiGasBurner, "panel", "plain"],
  water_sh_w1: [mdiWaterAlert, "panel", "plain"],
  sos: [mdiAlarmLight, "panel", "plain"],
  d_online_alarm: [mdiAlarmLight, "alarm"],
  d_online_magnetic_door: [mdiDoorOpen, "panel", "plain"],
  d_offline_magnetic_door: [mdiDoorClosed, "panel", "offline"],
  d_online_humiture_sensor: [mdiThermometerWater, "climate", "plain"],
  d_online_humiture_light_sensor: [mdiThermometerWater, "climate", "plain"],
  d_online_body_infrared: [mdiMotionSensor, "power"],
  d_online_body_infrared_sensor: [mdiMotionSensor, "power"],
  d_online_body_infrared_wave: [mdiMotionSensor, "power"],
  d_on_bodyInfraredMEXUDOR: [mdiMotionSensor, "power"],
  d_online_on_body_Induction: [mdiMotionSensor, "power"],
  d_online_off_body_Induction: [mdiMotionSensor, "power", "off"],
  d_offline_body_Induction: [mdiMotionSensor, "power", "offline"],
  // panels, gateways, remotes, media, cameras
  d_online_one_button_touch_switch: [keys(1), "panel", "plain"],
  d_online_two_button_touch_switch: [keys(2), "panel", "plain"],
  d_online_three_button_touch_panel: [keys(3), "panel", "plain"],
  d_online_four_button_touch_panel: [keys(4), "panel", "plain"],
  d_online_one_button_sagacity_touch_panel: [keys(1), "panel", "plain"],
  d_online_two_button_sagacity_touch_panel: [keys(2), "panel", "plain"],
  d_online_three_button_sagacity_touch_panel: [keys(3), "panel", "plain"],
  d_online_four_button_sagacity_touch_panel: [keys(4), "panel", "plain"],
  d_online_six_light_touch: [keys(6), "light", "plain"],
  d_online_six_curtains_touch: [keys(6), "shade", "plain"],
  d_online_six_roller_touch: [keys(6), "shade", "plain"],
  d_online_one_button_switch: [keys(1), "panel", "plain"],
  d_online_two_button_switch: [keys(2), "panel", "plain"],
  d_online_four_way_switch: [keys(4), "power", "plain"],
  d_online_four_way_switch_ct: [keys(4), "power", "plain"],
  d_online_four_way_switch_small: [keys(4), "power", "plain"],
  d_online_four_way_contact: [keys(4), "panel", "plain"],
  d_online_lcd: [mdiTabletDashboard, "panel", "plain"],
  d_online_lcd_7inch: [mdiTabletDashboard, "panel", "plain"],
  d_online_lcd_4inch: [mdiTablet, "panel", "plain"],
  d_online_paneladapter: [mdiTablet, "panel", "plain"],
  d_online_multi_function_panel: [mdiTabletDashboard, "panel", "plain"],
  d_online_router: [mdiRouterWireless, "panel", "plain"],
  d_online_dual_mode_repeater: [mdiAccessPoint, "panel", "plain"],
  d_online_sub1g: [mdiAccessPoint, "panel", "plain"],
  d_online_infrared: [mdiRemote, "media", "plain"],
  d_common_body_infrared: [mdiRemote, "media", "plain"],
  d_backgroundMusic: [mdiSpeaker, "media"],
  radioStation: [mdiRadioTower, "media"],
  d_bolt_camera: [mdiCctv, "panel", "plain"],
  d_bolt_camera_ezviz: [mdiCctv, "panel", "plain"],
  d_online_indoor_new: [mdiDoorbellVideo, "panel", "plain"],
  d_online_fermaxMonitor: [mdiDoorbellVideo, "panel", "plain"],
  // security zones, screens of wall panels
  defence_normal_open: [mdiShieldLock, "shade"],
  defence_normal_close: [mdiShieldOffOutline, "shade", "off"],
  defence_24hour_open: [mdiShieldHome, "power"],
  defence_all_open: [mdiShieldLock, "shade"],
  defence_all_close: [mdiShieldOffOutline, "shade", "off"],
  side_defence: [mdiShieldHome, "shade", "plain"],
  side_icon_device_linkage: [mdiShieldHome, "shade", "plain"],
  side_icon_camera: [mdiCctv, "panel", "plain"],
  one_background: [keys(1), "panel", "plain"],
  two_background: [keys(2), "panel", "plain"],
  three_background: [keys(3), "panel", "plain"],
  four_background: [keys(4), "panel", "plain"],
  five_background: [keys(5), "panel", "plain"],
  six_background: [keys(6), "panel", "plain"],
  lcd_background_curtain: [mdiCurtains, "shade", "plain"],
  lcd_background_singlecurtain: [mdiRollerShade, "shade", "plain"],
  lcd_background_light: [mdiPalette, "light", "plain"],
  lcd_background_dimminglight: [mdiLightbulbOn, "light", "plain"],
  lcd_background_air: [mdiThermostat, "climate", "plain"],
  lcd_background_VRVController: [aircon, "climate", "plain"],
  d_use_manager: [mdiSortVariant, "shade", "plain"],
};

/* Scene pictures by imageId: 回家 离家 撤防 布防 暂停 大门开 大门关 关灯 开灯 窗帘开 窗帘关 全开 全关 睡眠 娱乐 影音 会客 用餐 暂停 */
export const SCENE = [
  [mdiHome, "light"],
  [mdiHomeExportOutline, "panel"],
  [mdiShieldOffOutline, "panel"],
  [mdiShieldLock, "shade"],
  [mdiPause, "panel"],
  [mdiGarageOpenVariant, "shade"],
  [mdiGarageVariant, "panel"],
  [mdiLightbulbOff, "panel"],
  [mdiLightbulbOn, "light"],
  [mdiCurtains, "shade"],
  [mdiCurtainsClosed, "shade"],
  [mdiLightbulbGroup, "light"],
  [mdiPower, "panel"],
  [mdiWeatherNight, "climate"],
  [mdiGamepadVariant, "power"],
  [mdiMovieOpen, "media"],
  [mdiTea, "heat"],
  [mdiSilverwareForkKnife, "heat"],
  [mdiPause, "panel"],
];

/* Keys of wall terminals and panels by icon id 0 to 29: 投影搜索 全关 关灯 全开 开灯 投影关 投影开 起床 睡眠 窗帘开 | 窗帘关 离家 回家 幕布开 幕布暂停 空调开 空调关 卷帘关 窗帘暂停 影音 | 娱乐 监控 节能 休息 幕布关 会客 卷帘开 影音 用餐 运动 */
export const KEY = [
  mdiMagnify,
  mdiPower,
  mdiLightbulbOff,
  mdiLightbulbGroup,
  mdiLightbulbOn,
  mdiProjectorOff,
  mdiProjector,
  mdiWeatherSunsetUp,
  mdiWeatherNight,
  mdiCurtains,
  mdiCurtainsClosed,
  mdiHomeExportOutline,
  mdiHome,
  mdiProjectorScreen,
  mdiPause,
  aircon,
  mdiHvacOff,
  mdiRollerShadeClosed,
  mdiPause,
  mdiMusic,
  mdiGamepadVariant,
  mdiCctv,
  mdiLeaf,
  mdiTea,
  mdiProjectorScreenOff,
  mdiAccountGroup,
  mdiRollerShade,
  mdiMovieOpen,
  mdiSilverwareForkKnife,
  mdiRun,
];

/* Screens of wall terminals by id 0 to 12: 主卧 主页 窗帘 空调 书房 客厅 综合 厨房 餐厅 健身房 次卧 儿童房 照明; and of four-inch ones, 0 to 4: 主页 娱乐 照明 空调 窗帘 */
export const SCREEN = [
  mdiBedKing,
  mdiHome,
  mdiCurtains,
  aircon,
  mdiBookshelf,
  mdiSofa,
  mdiTabletDashboard,
  mdiCountertop,
  mdiSilverwareForkKnife,
  mdiDumbbell,
  mdiBedDouble,
  mdiTeddyBear,
  mdiLightbulbOn,
];
export const SCREEN_FOUR = [mdiHome, mdiGamepadVariant, mdiLightbulbOn, aircon, mdiCurtains];

/* Room pictures by imageId 0 to 33. */
export const ROOM = [
  mdiSilverwareForkKnife,
  mdiSofa,
  mdiWindowClosedVariant,
  mdiBookshelf,
  mdiBalcony,
  mdiBedKing,
  mdiSofaSingle,
  mdiTelevisionClassic,
  mdiDeskLamp,
  mdiBedDouble,
  mdiTeddyBear,
  mdiTableChair,
  mdiCountertop,
  mdiBottleWine,
  mdiShower,
  mdiSofaOutline,
  mdiGamepadVariant,
  mdiBedSingle,
  mdiBed,
  mdiToilet,
  mdiAccountGroup,
  mdiTheater,
  mdiCoatRack,
  mdiTree,
  mdiStairs,
  mdiTea,
  mdiPackageVariantClosed,
  mdiDumbbell,
  mdiBunkBed,
  mdiDoor,
  mdiDoorOpen,
  mdiDoorSliding,
  mdiGate,
  mdiDoorClosedLock,
];

const MENU = {
  deviceMan: [mdiDevices, "shade"],
  classManage: [mdiChartDonut, "power"],
  message_center: [mdiMessageTextOutline, "climate"],
  message_system: [mdiBullhornOutline, "light"],
  setting: [mdiCog, "panel"],
  set_account: [mdiAccount, "shade"],
  set_network: [mdiRouterWireless, "climate"],
  set_message: [mdiBellOutline, "light"],
  set_update: [mdiUpdate, "power"],
  set_replace: [mdiHistory, "panel"],
  linkage: [mdiLightningBolt, "light"],
  timer: [mdiTimerOutline, "shade"],
};

const LINE = {
  tabbar_sence_unselect: mdiHomeVariantOutline,
  tabbar_sence_select: mdiHomeVariant,
  tabbar_device_unselect: mdiSofaOutline,
  tabbar_device_select: mdiSofa,
  tabbar_defence_unselect: mdiShieldHomeOutline,
  tabbar_defence_select: mdiShieldHome,
  tabbar_linkage_unselect: mdiLightningBoltOutline,
  tabbar_linkage_select: mdiLightningBolt,
  tabbar_mine_unselect: mdiAccountOutline,
  tabbar_mine_select: mdiAccount,
  common_use: mdiStarOutline,
  common_use_focus: mdiStar,
  room_setting: mdiCogOutline,
  common_add_round: mdiPlusCircleOutline,
  common_back_round: mdiChevronLeft,
  common_click_right: mdiChevronRight,
  common_dark_right: mdiChevronRight,
  common_down: mdiChevronDown,
  common_more_horizontal: mdiDotsHorizontal,
  common_close: mdiClose,
  login_password: mdiLockOutline,
  common_selected: mdiCheckCircle,
  common_no_selected: mdiCircleOutline,
  home_message_center: mdiBellOutline,
  info: mdiInformationOutline,
  common_menu: mdiMenu,
  common_addvdevice: mdiPlusCircleOutline,
  u1024: mdiCheckCircle,
  u1028: mdiCircleOutline,
  air_switch: mdiPower,
  air_plusTemp: mdiPlus,
  air_reduceTemp: mdiMinus,
  air_type: mdiSunSnowflakeVariant,
  air_windspeed: mdiFan,
  air_locking: mdiLock,
  air_unlocking: mdiLockOpenVariant,
  air_setting: mdiCogOutline,
  air_screen: mdiTablet,
  air_temprature: mdiThermometer,
  air_humidity: mdiWaterPercent,
  icon_switch: mdiPower,
  icon_mode_cold: mdiSnowflake,
  icon_mode_hot: mdiWhiteBalanceSunny,
  icon_mode_wind: mdiWeatherWindy,
  icon_mode_wet: mdiWaterPercent,
  icon_speed_low: mdiFanSpeed1,
  icon_speed_middle: mdiFanSpeed2,
  icon_speed_high: mdiFanSpeed3,
  icon_wind_swing: mdiArrowOscillating,
  icon_wind_fixed: mdiArrowOscillatingOff,
  icon_electricity_on: mdiMeterElectric,
  icon_electricity_limite: mdiSpeedometer,
  icon_voltage_on: mdiSineWave,
  icon_current_on: mdiCurrentAc,
  icon_power_on: mdiFlash,
};

const BLANK = {
  home_none_device: mdiLightbulbOutline,
  none_room: mdiSofaOutline,
  none_defence: mdiShieldHomeOutline,
  none_linkage: mdiLightningBoltOutline,
  none_network: mdiCloudOffOutline,
};

/* Weather, 100 x 100, from a few words: sun, moon, cloud, grey (a darker cloud), and what falls or blows under it. */
const drops = (n, f) => [[50], [38, 62], [30, 50, 70]][n - 1].map((x, i) => f(x, i % 2 ? 86 : 82)).join("");
const CLOUD = "M25 72a18 18 0 0 1-1.6-35.9 25 25 0 0 1 48-3.6A20 20 0 0 1 75 72z";
const PART = {
  sun: (o) =>
    `<circle cx="${o ? 68 : 50}" cy="${o ? 30 : 50}" r="${o ? 28 : 40}" fill="#ffc861" opacity=".28"/><circle cx="${o ? 68 : 50}" cy="${o ? 30 : 50}" r="${o ? 19 : 27}" fill="url(#w-sun)"/>`,
  moon: (o) =>
    `<path transform="translate(${o ? 47 : 18} ${o ? 2 : 17}) scale(${o ? 0.9 : 1.2})" fill="url(#w-moon)" d="M30 4A24 24 0 1 0 50 38 21 21 0 0 1 30 4z"/>`,
  cloud: () => `<path fill="url(#w-cloud)" d="${CLOUD}"/>`,
  grey: () => `<path fill="url(#w-grey)" d="${CLOUD}"/>`,
  rain: (n) =>
    `<g stroke="#4f9fd0" stroke-width="6.5" stroke-linecap="round">${drops(n, (x, y) => `<path d="M${x + 2} ${y - 1}l-4 10"/>`)}</g>`,
  snow: (n) => `<g fill="#7db9dc">${drops(n, (x, y) => `<circle cx="${x}" cy="${y + 2}" r="5"/>`)}</g>`,
  hail: (n) => `<g fill="#5f8fb0">${drops(n, (x, y) => `<path d="M${x} ${y - 3}l5 5-5 5-5-5z"/>`)}</g>`,
  bolt: () => `<path fill="#f2a53a" d="M53 60 38 80h10l-4 16 18-22H51l6-14z"/>`,
  fog: () => `<g stroke="#9db7c2" stroke-width="6" stroke-linecap="round"><path d="M20 84h44M40 95h40"/></g>`,
  dust: () =>
    `<g stroke="#cfa873" stroke-width="6" stroke-linecap="round" fill="none"><path d="M16 34h50M28 50h56M16 66h42M34 82h42"/></g>`,
  wind: () =>
    `<g stroke="#6fa8ba" stroke-width="6.5" stroke-linecap="round" fill="none"><path d="M14 40h44a11 11 0 1 0-11-11M14 56h62a11 11 0 1 1-11 11M14 72h30a9 9 0 1 1-9 9"/></g>`,
  storm: () =>
    `<g stroke="#5a8fa6" stroke-width="8" stroke-linecap="round" fill="none"><circle cx="50" cy="50" r="13"/><path d="M63 50a28 28 0 0 1-34 27M37 50a28 28 0 0 1 34-27"/></g>`,
  hot: () => `<path fill="#e2694f" d="M78 58V26a8 8 0 0 1 16 0v32a13 13 0 1 1-16 0z" transform="translate(-8 8)"/>`,
  cold: () => `<path fill="#5b9fd4" d="M42 58V22a8 8 0 0 1 16 0v36a14 14 0 1 1-16 0z"/>`,
  none: () =>
    `<path fill="url(#w-cloud)" d="${CLOUD}"/><g fill="#8fa9b4"><circle cx="35" cy="53" r="4"/><circle cx="49" cy="53" r="4"/><circle cx="63" cy="53" r="4"/></g>`,
};
/* By weather code 0 to 38. */
export const WEATHER = [
  "sun",
  "moon",
  "sun",
  "moon",
  "sun cloud",
  "sun cloud",
  "moon cloud",
  "sun grey",
  "moon grey",
  "grey",
  "sun cloud rain2",
  "grey bolt",
  "grey bolt hail2",
  "cloud rain1",
  "cloud rain2",
  "grey rain3",
  "grey rain3",
  "grey rain3",
  "grey rain3 bolt",
  "cloud hail2",
  "cloud hail1 rain2",
  "sun cloud snow1",
  "cloud snow1",
  "cloud snow2",
  "grey snow3",
  "grey snow3",
  "dust",
  "dust",
  "sun dust",
  "dust",
  "cloud fog",
  "sun fog",
  "wind",
  "wind",
  "storm",
  "storm",
  "storm",
  "cold",
  "sun hot",
];
function weather(code) {
  const words = (+code === 99 ? "none" : WEATHER[+code]).split(" "),
    over = words.some((w) => /cloud|grey|hot|dust/.test(w));
  const grad = (id, a, b) =>
    `<linearGradient id="w-${id}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${a}"/><stop offset="1" stop-color="${b}"/></linearGradient>`;
  return svg(
    100,
    100,
    `<defs>${grad("sun", "#ffc95c", "#f2a03a")}${grad("moon", "#8fb0cf", "#6a8fb5")}${grad("cloud", "#ffffff", "#cfe0e8")}${grad("grey", "#dfe8ec", "#a9bec8")}</defs>` +
      words
        .map((w) => {
          const [, k, n] = w.match(/([a-z]+)(\d?)/);
          return PART[k](k === "sun" || k === "moon" ? over : +n);
        })
        .join(""),
  );
}

/* Landscapes: a sky, a soft sun, and ridges that fade into mist. A ridge is [height of its line, swing, seed, colour, mist, roughness]. */
const random = (seed) => {
  let s = seed;
  return () => {
    s = Math.imul(s ^ (s >>> 15), 2246822519) ^ Math.imul(s ^ (s >>> 13), 3266489917);
    return (s >>> 0) / 2 ** 32;
  };
};
function ridge(w, h, y, swing, seed, rough = 0.5) {
  const r = random(seed),
    waves = Array.from({ length: 6 }, (_, i) => [(0.7 + r() * 0.6) * (i + 1) ** 1.15 * 1.5, r() * 6.3, rough ** i]),
    sum = waves.reduce((a, v) => a + v[2], 0);
  const at = (x) =>
      (y - (swing * waves.reduce((a, [f, p, g]) => a + g * Math.sin(((f * x) / 390) * 3.1 + p), 0)) / sum).toFixed(1),
    step = 13;
  let d = `M-${step} ${h}V${at(-step)}`;
  for (let x = 0; x <= w + step; x += step)
    d += `Q${x} ${at(x)} ${x + step / 2} ${((+at(x) + +at(x + step)) / 2).toFixed(1)}`;
  return `${d}V${h}Z`;
}
export function scape({ id, sky, sun, ridges = [], w = 390, h = 844, under = "", over = "" }) {
  const grad = (n, c, a = "") =>
    `<linearGradient id="${id}${n}" x1="0" y1="0" x2="0" y2="1"${a}>${c.map((x, i) => `<stop offset="${+(i / (c.length - 1)).toFixed(2)}" stop-color="${x}"/>`).join("")}</linearGradient>`;
  const [sx, sy, sr, sc, glow] = sun || [];
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}" preserveAspectRatio="xMidYMid slice"><defs>${grad("s", sky)}` +
    (sun
      ? `<radialGradient id="${id}u"><stop stop-color="${glow}" stop-opacity=".8"/><stop offset=".4" stop-color="${glow}" stop-opacity=".3"/><stop offset="1" stop-color="${glow}" stop-opacity="0"/></radialGradient>`
      : "") +
    ridges
      .map(([y, s, , c, mist], i) =>
        grad(`r${i}`, [c, mist], ` gradientUnits="userSpaceOnUse"`).replace(
          'x1="0" y1="0" x2="0" y2="1"',
          `x1="0" y1="${y - s}" x2="0" y2="${y + s + 120}"`,
        ),
      )
      .join("") +
    `</defs><rect width="${w}" height="${h}" fill="url(#${id}s)"/>` +
    (sun
      ? `<circle cx="${sx}" cy="${sy}" r="${sr * 6}" fill="url(#${id}u)"/><circle cx="${sx}" cy="${sy}" r="${sr}" fill="${sc}"/>`
      : "") +
    under +
    ridges
      .map(([y, s, seed, , , rough], i) => `<path d="${ridge(w, h, y, s, seed, rough)}" fill="url(#${id}r${i})"/>`)
      .join("") +
    over +
    "</svg>"
  );
}

/* Sunlight through a window, and the shadow of a branch: the sixth wallpaper, and the one for rooms. */
const pane = (x, y, o, w = 92, h = 170) =>
  `<path d="M${x} ${y}l${w} ${w * 0.32}v${h}l-${w}-${w * 0.32}z" fill="#fff" opacity="${o}"/>`;
function branch(x0, y0, x1, y1, bend, n, size) {
  const len = Math.hypot(x1 - x0, y1 - y0),
    cx = (x0 + x1) / 2 - ((y1 - y0) / len) * bend,
    cy = (y0 + y1) / 2 + ((x1 - x0) / len) * bend;
  let d = `<path d="M${x0} ${y0}Q${cx.toFixed(1)} ${cy.toFixed(1)} ${x1} ${y1}" fill="none" stroke="#7d949b" stroke-width="3"/>`;
  for (let i = 1; i <= n; i++) {
    const t = i / n,
      u = 1 - t,
      x = u * u * x0 + 2 * u * t * cx + t * t * x1,
      y = u * u * y0 + 2 * u * t * cy + t * t * y1,
      a = Math.atan2(u * (cy - y0) + t * (y1 - cy), u * (cx - x0) + t * (x1 - cx)) * 57.3;
    for (const k of i === n ? [0] : [-48, 48])
      d += `<path transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${(a + k).toFixed(0)}) scale(${((size * (1.05 - 0.55 * t)) / 100).toFixed(2)})" d="M0 0C22-20 68-22 100 0 68 22 22 20 0 0z"/>`;
  }
  return d;
}
const windowLight =
  [
    [40, 150, 0.55],
    [146, 184, 0.5],
    [252, 218, 0.42],
    [40, 336, 0.5],
    [146, 370, 0.44],
    [252, 404, 0.36],
  ]
    .map((p) => pane(...p))
    .join("") +
  `<g fill="#7d949b" opacity=".16">${branch(400, 700, 250, 330, -50, 9, 92)}${branch(380, 880, 140, 560, -40, 8, 84)}</g>`;

/* The six wallpapers, in order; the second is the one a new house has. Their upper half stays light, so that #494949 reads on it. */
export const WALLPAPER = [
  {
    sky: ["#dbe8ec", "#e9f1f2", "#f4f3ef"],
    sun: [232, 172, 19, "#fffdf7", "#ffffff"],
    ridges: [
      [176, 30, 11, "#d6e3e8", "#ebf1f3", 0.55],
      [262, 44, 23, "#c3d7de", "#e3edf0", 0.55],
      [380, 56, 37, "#abc7d1", "#dae7eb"],
      [520, 56, 41, "#90b4c1", "#cbdde3"],
      [668, 50, 59, "#729baa", "#a7c5d0", 0.45],
      [790, 34, 5, "#557f8f", "#7ba2b0", 0.45],
    ],
  },
  {
    sky: ["#cbe2eb", "#dfecf0", "#f9ecdd", "#fbe3cd"],
    sun: [232, 170, 19, "#fffaf0", "#fff0d2"],
    ridges: [
      [176, 24, 7, "#d2e2e8", "#f3ece4", 0.55],
      [250, 44, 19, "#c0d8df", "#e8ecea", 0.55],
      [366, 56, 31, "#a8c8d2", "#dde6e6"],
      [508, 54, 47, "#87b4c1", "#c3d9df"],
      [660, 50, 5, "#669cac", "#a0c4cf", 0.45],
      [786, 34, 63, "#467d8e", "#6fa3b3", 0.45],
    ],
  },
  {
    sky: ["#f0e2d2", "#f8ecde", "#fdf4e8"],
    sun: [232, 168, 19, "#fffdf6", "#fff4da"],
    ridges: [
      [182, 22, 3, "#f5e4d1", "#faeee2", 0.35],
      [286, 44, 13, "#f0d9bf", "#f7e6d4", 0.3],
      [432, 60, 29, "#e8c9a8", "#f2dcc2", 0.28],
      [598, 54, 43, "#dbb28b", "#eacaa9", 0.25],
      [756, 40, 23, "#c79570", "#d9ab85", 0.25],
    ],
  },
  {
    sky: ["#d7d8ee", "#e6dff0", "#f8e6e6", "#fcebdd"],
    sun: [232, 170, 19, "#fffaf4", "#fff0e0"],
    ridges: [
      [174, 24, 9, "#e4dbe8", "#f6e9e8", 0.55],
      [256, 42, 21, "#cfc9df", "#ece1e8", 0.55],
      [376, 52, 33, "#b5b1d2", "#ded5e2"],
      [520, 50, 45, "#9b99c4", "#c7c2da"],
      [668, 44, 57, "#7e7fae", "#a8a7cb", 0.45],
      [790, 30, 71, "#62648f", "#8586b0", 0.45],
    ],
  },
  {
    sky: ["#d9e8df", "#e8f0e8", "#f6f4e8"],
    sun: [232, 168, 19, "#fffef5", "#fffbe6"],
    ridges: [
      [172, 26, 8, "#d8e6dd", "#edf3ed", 0.55],
      [254, 44, 15, "#c0d9ca", "#e4ede5", 0.55],
      [378, 54, 27, "#a1c5b0", "#d2e3d7"],
      [522, 50, 39, "#82af97", "#b7d2c3"],
      [670, 44, 51, "#66977d", "#93baa4", 0.45],
      [790, 30, 5, "#4c7c64", "#71a087", 0.45],
    ],
  },
  { sky: ["#e4e7e6", "#eceeed", "#e9e6e1", "#dcd8d1"], over: windowLight },
];

/* Headers of the tabs, 390 x 211: quiet on the left, where text stands. */
const sofa = `<path d="M222 172h146" stroke="#24505c" stroke-opacity=".12" stroke-width="5" stroke-linecap="round"/><rect x="232" y="108" width="126" height="44" rx="12" fill="#7fb4c3"/><path d="M295 112v38" stroke="#6ba3b3" stroke-width="2"/><rect x="220" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="348" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="236" y="139" width="118" height="25" rx="7" fill="#8fc0cd"/><path d="M295 141v21" stroke="#7fb4c3" stroke-width="2"/><rect x="246" y="119" width="25" height="23" rx="6" transform="rotate(-9 258 130)" fill="#f6d9b4"/><path d="M232 165v6M358 165v6" stroke="#4b7f8d" stroke-width="4" stroke-linecap="round"/>`;
const lamp = `<circle cx="202" cy="76" r="62" fill="url(#hglow)"/><path d="M202 88v82" stroke="#6d8791" stroke-width="3"/><path d="M190 171h24" stroke="#6d8791" stroke-width="4" stroke-linecap="round"/><path d="M192 58h20l9 30h-38z" fill="#ffdf9f"/>`;
const plant = `<g fill="#7fae93"><path d="M155 138c-3-24-14-34-26-38 2 18 10 32 26 38zM156 138c0-28 8-42 20-50 3 20-4 38-20 50zM155 138c-1-30-6-44-10-54-8 18-4 40 10 54z"/></g><path d="M142 137h27l-4 34h-19z" fill="#f4e6d6"/>`;
const frame = `<rect x="236" y="54" width="48" height="36" rx="3" fill="#fff"/><path d="M240 83l13-14 9 8 7-9 11 14v4h-40z" fill="#b9d6de"/><circle cx="270" cy="64" r="4" fill="#f7cf94"/>`;
const HEADER = {
  room_background: () =>
    scape({
      id: "hr",
      w: 390,
      h: 211,
      sky: ["#e3eef1", "#eef3f3", "#f6f2ec"],
      over: `<defs><radialGradient id="hglow"><stop stop-color="#ffe2a8" stop-opacity=".75"/><stop offset="1" stop-color="#ffe2a8" stop-opacity="0"/></radialGradient></defs><path d="M0 170h390v41H0z" fill="#efe8df"/>${frame}${lamp}${plant}${sofa}`,
    }),
  linkage_background: () =>
    scape({
      id: "hl",
      w: 390,
      h: 211,
      sky: ["#dbe9ee", "#f3efe8", "#fbe9d8"],
      sun: [286, 140, 15, "#fffaf0", "#fff0d6"],
      ridges: [
        [146, 16, 7, "#d4e0e2", "#f1ebe2"],
        [166, 18, 19, "#b3d0d8", "#dfe7e7"],
        [192, 12, 31, "#8fbac7", "#c4dae0"],
      ],
    }),
  side_background: () =>
    scape({
      id: "hm",
      w: 390,
      h: 211,
      sky: ["#cfe4ec", "#e6eff0", "#faebdc"],
      sun: [286, 140, 15, "#fffaf0", "#fff0d6"],
      ridges: [
        [146, 20, 7, "#d5e1e3", "#f3ece3", 0.55],
        [172, 20, 19, "#b5d1d9", "#e0e8e8", 0.55],
        [196, 14, 31, "#93bdca", "#c6dbe1"],
      ],
    }),
};

/* Behind the login pages: dusk, with one lit house. Its upper two thirds are dark enough for white text. */
const pine = (x, y, s, c) =>
  `<path transform="translate(${x} ${y}) scale(${s})" fill="${c}" d="M0-46 9-28H5L14-12H8L18 4H2.5V12h-5V4H-18L-8-12h-6L-5-28h-4z"/>`;
const house = `<circle cx="272" cy="672" r="84" fill="url(#lglow)"/><path d="M238 664h68v34h-68z" fill="#143642"/><path d="M230 668l42-34 42 34v3h-84z" fill="#0d2833"/><path d="M291 640h8v20h-8z" fill="#0d2833"/><g fill="#ffd08a"><rect x="247" y="675" width="13" height="13" rx="1.5"/><rect x="284" y="675" width="13" height="13" rx="1.5"/><path d="M266 698v-17a6 6 0 0 1 12 0v17z"/></g><path d="M253.500 675v13M247 681.500h13M290.500 675v13M284 681.500h13" stroke="#143642" stroke-width="1.200"/>`;
const stars = [
  [40, 66],
  [92, 30],
  [150, 58],
  [214, 26],
  [262, 74],
  [318, 40],
  [356, 104],
  [22, 140],
  [372, 196],
  [18, 236],
  [366, 290],
  [30, 330],
  [196, 96],
]
  .map(([x, y], i) => `<circle cx="${x}" cy="${y}" r="${i % 3 ? 0.9 : 1.4}"/>`)
  .join("");
const loginBackground = () =>
  scape({
    id: "lg",
    sky: ["#12303c", "#1d4654", "#2f6475", "#4c8394", "#86aab0"],
    ridges: [
      [560, 34, 7, "#3b7080", "#5f94a2", 0.55],
      [628, 36, 19, "#2a5a69", "#467c8b", 0.55],
    ],
    under: `<g fill="#fff" opacity=".5">${stars}</g>`,
    over: `<defs><radialGradient id="lglow"><stop stop-color="#ffcf8a" stop-opacity=".5"/><stop offset="1" stop-color="#ffcf8a" stop-opacity="0"/></radialGradient><linearGradient id="lnear" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#1b4350"/><stop offset="1" stop-color="#0d2833"/></linearGradient></defs>${house}<path d="M0 720C70 690 150 700 230 697s110-6 160-14V844H0z" fill="url(#lnear)"/>${pine(212, 694, 0.8, "#102e39")}${pine(196, 698, 0.55, "#143642")}${pine(334, 688, 0.95, "#102e39")}${pine(354, 688, 0.65, "#143642")}${pine(40, 712, 1.15, "#102e39")}${pine(68, 708, 0.75, "#143642")}`,
  });

/* A picture by its name; folder and ending do not matter ("icon/switch_on.png" is 'switch_on'). look, when given, wins over the row's own. */
export function picture(name, look) {
  const n = name.replace(/^.*\//, "").replace(/\.\w+$/, ""),
    num = +(/(\d+)$/.exec(n) || [])[1];
  if (DEVICE[n]) {
    const [d, tint, own] = DEVICE[n];
    return device(d, tint, look || own);
  }
  if (MENU[n]) return tile(...MENU[n]);
  if (LINE[n]) return line(LINE[n], look);
  if (BLANK[n]) return blank(BLANK[n]);
  if (HEADER[n]) return HEADER[n]();
  if (n === "login_background") return loginBackground();
  if (n === "home_message_alert")
    return svg(
      24,
      24,
      glyph(mdiBellOutline, look || "currentColor", 12, 12, 24) +
        '<circle cx="18.500" cy="5.500" r="5" fill="#fff"/><circle cx="18.500" cy="5.500" r="4" fill="#d35858"/>',
    );
  if (n === "side_icon_account")
    return svg(
      60,
      60,
      `<circle cx="30" cy="30" r="29" fill="#fff"/><circle cx="30" cy="30" r="26" fill="#e3f2f5"/>${glyph(mdiAccount, "#6fb0c1", 30, 30, 34)}`,
    );
  const [, kind, id, tone] = /^(lcd_icon|screen_select|screen_no_select|)_?(\d+)_?(70|white|hilite)?$/.exec(n) || [];
  if (kind === "lcd_icon") return line(KEY[id] || KEY[0], tone === "white" ? "#fff" : "#5f737d");
  if (id && kind !== undefined)
    return line(
      (kind ? SCREEN : SCREEN_FOUR)[id] || mdiHome,
      tone === "hilite" || kind === "screen_select" ? "#35808f" : "#7d868b",
    );
  if (n.startsWith("scene_icon_")) return scene(...(SCENE[num] || SCENE[0]));
  if (n.startsWith("room_icon_"))
    return line(ROOM[num] || ROOM[1], look || (n.includes("focus") ? "#35808f" : "#5f737d"));
  if (n.startsWith("scene_")) return scene(KEY[num] || KEY[1], "panel");
  if (n.startsWith("weather_")) return weather(num);
  if (n.startsWith("house_")) return scape({ id: `w${num}`, ...(WALLPAPER[num] || WALLPAPER[1]) });
  return picture("unknown_device", look);
}
export const pictureUrl = (name, look) => `data:image/svg+xml,${encodeURIComponent(picture(name, look))}`;
