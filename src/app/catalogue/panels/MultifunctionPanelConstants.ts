/** Kinds of screens of a multifunction panel, as they are stored. */
export const SCREEN_SCENE = "场景";
export const SCREEN_LAMP = "灯光";
export const SCREEN_CURTAIN = "窗帘";
export const SCREEN_AIR_CONDITION = "空调";

export const EMPTY = "未配置";

/** Commands for a panel, its screens and its buttons. */
export const WRITE = "write";
export const ADD_SCREEN = "add_screen";
export const DELETE_SCREEN = "delete_screen";
export const CONFIG_BUTTON = "config_button";
export const BUTTONS_CLEAR = "buttons_clear";
export const ADD_BUTTON = "add_button";
export const DELETE_BUTTON = "delete_button";

/** Templates for new screens. */
export const newScreenList4MultifunctionPanel = [
  { image: "scene_screen", screen_name: SCREEN_SCENE },
  { image: "light_screen", screen_name: SCREEN_LAMP },
  { image: "curtain_screen", screen_name: SCREEN_CURTAIN },
  { image: "air_screen", screen_name: SCREEN_AIR_CONDITION },
];
