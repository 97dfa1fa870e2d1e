/* Labels of the icons and images in choosers, by index. Pass them to `appText` to show them. */

export const sceneTextArrayRoom: readonly string[] = [
  "客厅1",
  "客厅2",
  "客厅3",
  "客厅4",
  "餐厅1",
  "餐厅2",
  "飘窗",
  "阳台",
  "书房1",
  "书房2",
  "藏酒间",
  "厨房",
  "卧室1",
  "卧室2",
  "卧室3",
  "卧室4",
  "儿童房1",
  "儿童房2",
  "会客厅1",
  "会客厅2",
  "卫生间1",
  "卫生间2",
  "娱乐间",
  "放映室",
  "走廊",
  "楼梯",
  "贮藏室",
  "健身房",
  "庭院",
  "门1",
  "门2",
  "门3",
  "门4",
  "门5",
];

/** For scenes, in the order in which their icons are shown. */
export const sceneTextArray: readonly string[] = [
  "回家",
  "离家",
  "用餐",
  "全开",
  "全关",
  "会客",
  "开灯",
  "关灯",
  "影音",
  "布防",
  "撤防",
  "娱乐",
  "大门开",
  "大门关",
  "暂停",
  "窗帘开",
  "窗帘关",
  "暂停",
  "睡眠",
];

/** For panel buttons that run a scene, in the order in which their icons are shown. */
export const sceneTextArrayLcd: readonly string[] = [
  ...["回家", "离家", "用餐", "全开", "全关", "影音", "开灯", "关灯", "娱乐", "起床", "睡眠", "休息"],
  ...["窗帘开", "窗帘关", "窗帘暂停", "空调开", "空调关", "节能", "卷帘关", "卷帘开", "影音"],
  ...["投影开", "投影关", "投影搜索", "幕布开", "幕布暂停", "幕布关", "监控", "运动", "会客"],
];

/** For the screens of seven-inch terminals. */
export const touchControlScreen: readonly string[] = [
  ...["主页", "窗帘", "空调", "主卧", "次卧", "儿童房", "书房", "客厅", "综合", "厨房", "餐厅", "健身房", "照明"],
];

/** For the screens of four-inch panels, by icon id. */
export const touchControlScreenFourInch: readonly string[] = ["主页", "娱乐", "照明", "空调", "窗帘"];
