/** Buttons of a fixed kind. The names aren't translated, because the panel also shows them, and only in Chinese. */
export const presetKeys = {
  message: { name: "消息", button_type: 50 },
  service: { name: "增值服务", button_type: 51 },
  metering: { name: "分项计量", button_type: 52 },
} as const;

export type PresetKey = keyof typeof presetKeys;
