import { inCurrentLanguage } from "../language/inLanguage";

type Text = [title: string, message: string];

const rows: [createTime: string, chinese: Text, english: Text][] = [
  [
    "2026-12-28 10:00:00",
    ["元旦期间客服安排", "1月1日至3日，在线客服的服务时间为9:00至18:00。\n祝您和家人新年快乐！"],
    [
      "Support over New Year",
      "From 1 to 3 January our online support is there from 9:00 to 18:00.\nA happy New Year to you and your family!",
    ],
  ],
  [
    "2026-12-15 09:30:00",
    [
      "冬季用电安全提醒",
      "取暖设备功率较大，请勿长时间接在同一个插座上。\n您可以在插座的设置中打开越限保护：功率超过限值时，插座会自动断电。",
    ],
    [
      "Electric heaters in winter",
      "Heaters draw much power: don't leave several on one socket for long.\nA socket's settings offer a limit, above which it switches itself off.",
    ],
  ],
  [
    "2026-12-01 14:00:00",
    [
      "请每月测试一次烟雾报警器",
      "按住报警器上的测试键3秒，听到蜂鸣声并收到推送消息，说明报警器工作正常。\n电量低时请及时更换电池。",
    ],
    [
      "Test your fire alarms every month",
      "Hold the alarm's test key for 3 seconds. If it beeps and your phone gets a message, all is well.\nChange its battery in time.",
    ],
  ],
  [
    "2026-11-18 20:00:00",
    ["系统维护通知", "11月20日2:00至4:00进行系统维护，期间可能无法远程控制。\n家中的面板和本地控制不受影响。"],
    [
      "Maintenance",
      "On 20 November from 2:00 to 4:00 you may not reach your home from outside.\nPanels and local control go on working.",
    ],
  ],
  [
    "2026-11-05 10:00:00",
    ["网关固件更新", "新固件提高了设备较多时的响应速度。请在“设置”的“设备升级”中更新。"],
    ["New gateway firmware", "Homes with many devices answer faster with it. You find the update in the settings."],
  ],
  [
    "2026-10-22 11:00:00",
    ["供暖季开始了", "出门前执行“离家”情景，地暖会自动调低温度；回家路上再打开，到家就是暖的。"],
    [
      "The heating season begins",
      "Run the scene “Away” when you leave, and the floor heating turns itself down. Turn it up on your way back to a warm home.",
    ],
  ],
  [
    "2026-09-28 10:00:00",
    ["长假出门前的检查清单", "关好门窗和燃气阀门，布防，并确认手机能收到推送消息。"],
    [
      "Before a long holiday",
      "Close doors, windows and the gas valve, arm the alarm, and make sure that your phone gets messages.",
    ],
  ],
  [
    "2026-09-10 16:00:00",
    ["新增繁体中文和英文", "应用的语言跟随手机的系统语言，无需另外设置。"],
    ["Now in English too", "The app speaks the language of your phone. There is nothing to set."],
  ],
  [
    "2026-08-20 09:00:00",
    ["保护您的账号", "我们不会向您索要密码或验证码。请不要把它们告诉任何人。"],
    ["Keep your account safe", "We never ask for your password or a code. Tell them to nobody."],
  ],
  [
    "2026-07-30 15:00:00",
    ["雷雨天气提醒", "雷雨时请关闭电动窗，并收起室外的遮阳帘。"],
    ["Thunderstorms", "Close motor-driven windows and draw in outdoor blinds when a storm comes."],
  ],
  [
    "2026-07-08 10:00:00",
    ["窗帘行程校准", "窗帘停的位置不准时，可以在窗帘的设置中重新校准行程。"],
    ["When a curtain stops in the wrong place", "Calibrate its travel anew in the curtain's settings."],
  ],
  [
    "2026-06-18 10:00:00",
    ["欢迎使用", "添加网关后，家里的设备会出现在“我家”和“房间”中。"],
    ["Welcome", "Once you have added your gateway, your devices appear on the home and room pages."],
  ],
];

/** Announcements to all users, newest first. */
export const announcements = () =>
  rows.map(([createTime, ...texts]) => {
    const [title, message] = inCurrentLanguage(...texts);
    return { createTime, title, message };
  });
