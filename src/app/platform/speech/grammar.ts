/** Names that can be spoken, without spaces and punctuation. */
export interface SpokenNames {
  scenes: readonly string[];
  devices: readonly string[];
  zones: readonly string[];
  rooms: readonly string[];
}

interface Slot {
  name: string;
  /** The name as stored in the home, or the spoken words. */
  value: string;
  normValue: string;
}

/** The meaning of a sentence. `rc` is 0 if the sentence was understood. */
export interface Meaning {
  text: string;
  rc: number;
  semantic?: { intent: "ask" | "control"; slots: Slot[] }[];
}

export const notUnderstoodResult = (text: string): Meaning => ({ text, rc: 4 });

type Target = Exclude<keyof SpokenNames, "rooms">;

const LISTS: Record<string, RegExp> = {
  device: /^(设备|設備|devices)$/,
  scene: /^(情景模式|情景|场景|場景|scenes)$/,
  defence: /^(安防联动|安防聯動|防区|防區|(security)?zones)$/,
  room: /^(房间|房間|rooms)$/,
};
const LIST_QUESTIONS = [
  /^有(?:[哪那]些|什么|什麼)(.+)$/,
  /^(.+?)有[哪那]些$/,
  /^(?:which|what)(.+?)(?:arethere|doihave)$/,
  /^(?:list|showme|show)(?:all)?(?:the|my)?(.+)$/,
];

interface Action {
  action: string;
  value: string;
  target: Target;
  /** Patterns for the action. Their group is the name of the target. */
  patterns: readonly RegExp[];
}

const createAction = (action: string, value: string, target: Target, verbs: string, ...more: RegExp[]): Action => ({
  ...{ action, value, target },
  patterns: [
    new RegExp(`^(?:${verbs})(.+)$`),
    new RegExp(`^(.+?)(?:${verbs})$`),
    // Without the first word, the sentence would report what has happened.
    new RegExp(`^[把将將](.+?)(?:${verbs})了$`),
    ...more,
  ],
});

/** If one verb starts with another one, the longer one must be first. */
const ACTIONS = [
  createAction("action_defence", "def_off", "zones", "撤防|解除布防|取消布防|解除佈防|取消佈防|disarm"),
  createAction("action_defence", "def_on", "zones", "布防|佈防|arm"),
  createAction("action_scene", "scene", "scenes", "执行|執行|运行|運行|run|start"),
  createAction(
    ...(["action_dev", "dev_off", "devices", "关闭|关掉|关上|关|關閉|關掉|關上|關|turnoff|switchoff|close"] as const),
    /^(?:turn|switch)(.+)off$/,
  ),
  createAction(
    ...(["action_dev", "dev_on", "devices", "打开|打開|开启|開啟|开|開|turnon|switchon|open"] as const),
    /^(?:turn|switch)(.+)on$/,
  ),
];

const SLOTS: Record<Target, string> = { scenes: "name_scene", devices: "name_device", zones: "name_defence" };

/** Words around a command that don't change its meaning. Numerals may already be digits. */
const FILLERS = [/^(?:请|請|麻烦|麻煩|帮我|幫我|我想|我要|把|将|將|please|[一1]下)/, /(?:[一1]下|吧|please)$/];
/** Words around a name. */
const NAME_FILLERS = [
  ...FILLERS,
  ...[/^(?:情景模式|安防联动|安防聯動|the|my)/, /(?:情景模式|安防联动|安防聯動|scene|zone)$/],
];
const OF_ROOM = /^(?:里的|裡的|里|裡|的|s)/;
const IN_ROOM = /(?:inthe|in|ofthe|of)$/;

const DIGITS = "零一二三四五六七八九";

/** Replaces Chinese numerals by digits: both the speech recognition and users write numbers in either form. */
const inDigits = (text: string): string =>
  text
    .replace(/([一二三四五六七八九]?)十([一二三四五六七八九]?)/g, (_, tens: string, ones: string) =>
      String((tens ? DIGITS.indexOf(tens) : 1) * 10 + (ones ? DIGITS.indexOf(ones) : 0)),
    )
    .replace(/[零一二三四五六七八九]/g, (sign) => String(DIGITS.indexOf(sign)));

const QUESTION = /[?？][\s\p{P}]*$/u;

const plain = (text: string): string => text.toLowerCase().replace(/[^a-z0-9\u4e00-\u9fa5]/g, "");

/** Functions that normalize a sentence and the names in it, strictest first. */
const SPELLINGS = [plain, (text: string) => inDigits(plain(text))];

type Names = ReadonlyMap<string, string>;

/**
 * Returns a function that interprets sentences about a home with these names. Their number hardly affects its speed.
 */
export function grammarOf(words: SpokenNames): (sentence: string) => Meaning {
  const readers = SPELLINGS.map((spell) => {
    // If several names are spelled alike, the first one is used.
    const indexOf = (names: readonly string[]): Names =>
      new Map(names.map((name): [string, string] => [spell(name), name]).reverse());
    const index = {
      scenes: indexOf(words.scenes),
      devices: indexOf(words.devices),
      zones: indexOf(words.zones),
      rooms: indexOf(words.rooms),
    };
    return (sentence: string) => read(spell(sentence), QUESTION.test(sentence), index);
  });
  return (text) => {
    for (const reader of readers) {
      const semantic = reader(text);
      if (semantic) return { text, rc: 0, semantic: [semantic] };
    }
    return notUnderstoodResult(text);
  };
}

type Index = Record<keyof SpokenNames, Names>;
type Semantic = NonNullable<Meaning["semantic"]>[number];

/** Returns the words with fewer and fewer filler words around them. A name may contain such words at its ends, too. */
function withoutFillers(words: string, fillers: readonly RegExp[]): string[] {
  const all = new Set([words]);
  for (const one of all) for (const layer of fillers) all.add(one.replace(layer, ""));
  return [...all];
}

function firstResult<T, R>(items: readonly T[], find: (item: T) => R | undefined): R | undefined {
  for (const item of items) {
    const found = find(item);
    if (found !== undefined) return found;
  }
  return undefined;
}

function read(whole: string, isQuestion: boolean, index: Index): Semantic | undefined {
  const said = withoutFillers(whole, FILLERS);
  const list = firstResult(said, readListQuestion);
  if (isQuestion) return list;
  const name = (target: Target) => firstResult(said, (one) => readName(one, target, index));
  const slots = name("scenes");
  const scene: Semantic | undefined = slots && { intent: "control", slots };
  // Any other name alone isn't a command, even if it starts like one.
  if (slots?.length === 1 || name("devices") || name("zones")) return scene;
  return list ?? firstResult(said, (one) => readCommand(one, index)) ?? scene;
}

function readListQuestion(said: string): Semantic | undefined {
  for (const pattern of LIST_QUESTIONS) {
    const noun = pattern.exec(said)?.[1] ?? "";
    const list = Object.keys(LISTS).find((name) => LISTS[name]!.test(noun));
    if (list) return { intent: "ask", slots: [{ name: "name_list", value: noun, normValue: list }] };
  }
  return undefined;
}

function readCommand(said: string, index: Index): Semantic | undefined {
  // A command may start with the room: "客厅开灯" means the same as "开客厅灯".
  const rooms = roomsIn(said, index).filter(([room]) => said.startsWith(room));
  return firstResult(ACTIONS, ({ action, value, target, patterns }) => {
    const find = (pattern: RegExp, words: string, room = "") =>
      firstResult(withoutFillers(pattern.exec(words)?.[1] ?? "", NAME_FILLERS), (name) =>
        name ? readName(room + name, target, index) : undefined,
      );
    const names =
      firstResult(patterns, (pattern) => find(pattern, said)) ??
      firstResult(rooms, ([room]) => find(patterns[0]!, said.slice(room.length).replace(OF_ROOM, ""), room));
    return names && { intent: "control", slots: [{ name: action, value: said, normValue: value }, ...names] };
  });
}

/** Returns the rooms that the text contains, longest name first: "客厅阳台" before "客厅". */
const roomsIn = (said: string, index: Index): [string, string][] =>
  [...index.rooms].filter(([room]) => said.includes(room)).sort(([a], [b]) => b.length - a.length);

/** Returns the slots of a name, which may be combined with its room. Zones have no room. */
function readName(said: string, target: Target, index: Index): Slot[] | undefined {
  const slot = (name: string, value: string): Slot => ({ name, value, normValue: value });
  const find = (name: string) => {
    const found = index[target].get(name);
    return found === undefined ? undefined : slot(SLOTS[target], found);
  };
  const alone = find(said);
  if (alone) return [alone];
  if (target === "zones") return undefined;
  return firstResult(roomsIn(said, index), ([room, name]) => {
    const after = said.startsWith(room) ? said.slice(room.length) : "";
    const before = said.endsWith(room) ? said.slice(0, -room.length) : "";
    const found = find(after) ?? find(after.replace(OF_ROOM, "")) ?? find(before.replace(IN_ROOM, ""));
    return found && [slot("name_room", name), found];
  });
}
