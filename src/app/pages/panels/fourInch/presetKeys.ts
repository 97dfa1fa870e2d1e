/** Keys whose kind says what they are called, also on the panel, which speaks Chinese. */
export const presetKeys = {
  message: { name: "消息", button_type: 50 },
  service: { name: "增值服务", button_type: 51 },
  metering: { name: "分项计量", button_type: 52 },
} as const;

export type ReadyKey = keyof typeof presetKeys;
