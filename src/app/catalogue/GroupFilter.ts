import { appText } from "#app/translation/appText";

/** The groups by which device lists are filtered. */
export type Group =
  | "all"
  | "lamp"
  | "curtain"
  | "air"
  | "sensor"
  | "security"
  | "panel"
  | "energy"
  | "heating"
  | "music"
  | "gateway"
  | "intercom"
  | "other";

export interface GroupFilterEntry {
  groupFilterName: string;
  groupFilterType: string;
}

export const groupKey = (group: Group): string => `groupFilter${group.charAt(0).toUpperCase()}${group.slice(1)}`;

const entry = (group: Group, label: string): GroupFilterEntry => ({
  groupFilterName: appText(label),
  groupFilterType: groupKey(group),
});

export const GroupFilter = {
  TYPE_GROUP_FILTER_ALL: entry("all", "全部类型"),
  TYPE_GROUP_FILTER_LAMP: entry("lamp", "照明"),
  TYPE_GROUP_FILTER_CURTAIN: entry("curtain", "窗帘/推窗器"),
  TYPE_GROUP_FILTER_AIR: entry("air", "空调"),
  TYPE_GROUP_FILTER_SENSOR: entry("sensor", "传感器"),
  TYPE_GROUP_FILTER_SECURITY: entry("security", "安防"),
  TYPE_GROUP_FILTER_PANEL: entry("panel", "面板"),
  TYPE_GROUP_FILTER_ENERGY: entry("energy", "能源"),
  TYPE_GROUP_FILTER_HEATING_VENTILATION: entry("heating", "暖通"),
  TYPE_GROUP_FILTER_MUSIC: entry("music", "音乐"),
  TYPE_GROUP_FILTER_GATEWAY: entry("gateway", "网关"),
  TYPE_GROUP_FILTER_INTERCOM: entry("intercom", "室内机"),
  TYPE_GROUP_FILTER_OTHER: entry("other", "其它类型"),
} as const;

/** Filters in the editors of scenes, zone alarms and panel buttons. The first one is preselected. */
export const TYPE_GROUP_FILTER_ARRAY_SCENE: readonly GroupFilterEntry[] = [
  GroupFilter.TYPE_GROUP_FILTER_ALL,
  GroupFilter.TYPE_GROUP_FILTER_LAMP,
  GroupFilter.TYPE_GROUP_FILTER_CURTAIN,
  GroupFilter.TYPE_GROUP_FILTER_AIR,
  GroupFilter.TYPE_GROUP_FILTER_HEATING_VENTILATION,
  GroupFilter.TYPE_GROUP_FILTER_MUSIC,
  GroupFilter.TYPE_GROUP_FILTER_SECURITY,
  GroupFilter.TYPE_GROUP_FILTER_ENERGY,
  GroupFilter.TYPE_GROUP_FILTER_OTHER,
];

/** Filters in the device manager: additionally the groups of devices that scenes can't switch, before "other". */
export const TYPE_GROUP_FILTER_ARRAY_DEVICE_MANAGER: readonly GroupFilterEntry[] = [
  ...TYPE_GROUP_FILTER_ARRAY_SCENE.slice(0, -1),
  GroupFilter.TYPE_GROUP_FILTER_SENSOR,
  GroupFilter.TYPE_GROUP_FILTER_PANEL,
  GroupFilter.TYPE_GROUP_FILTER_GATEWAY,
  GroupFilter.TYPE_GROUP_FILTER_INTERCOM,
  GroupFilter.TYPE_GROUP_FILTER_OTHER,
];
