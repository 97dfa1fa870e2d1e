import {
  REMOTE_CATEGORY_AIR,
  REMOTE_CATEGORY_BOX,
  REMOTE_CATEGORY_FAN,
  REMOTE_CATEGORY_TV,
} from "#app/catalogue/SocketRemoteData";

/** Number of code sets of each brand, by category. */
const library: Record<string, Record<string, number>> = {
  [REMOTE_CATEGORY_AIR]: {
    ...{ 北辰: 3, 海岚: 5, 云杉: 1, 蓝川: 0, 和煦: 3, 星野: 1 },
    ...{ 松果: 3, 远山: 5, 晴川: 1, 鹿鸣: 3, 青禾: 1 },
  },
  [REMOTE_CATEGORY_TV]: { 星野: 3, 北辰: 5, 晴川: 1, 远山: 0, 鹿鸣: 3 },
  [REMOTE_CATEGORY_BOX]: { 云杉: 1, 松果: 3, 蓝川: 5, 青禾: 0 },
  [REMOTE_CATEGORY_FAN]: { 和煦: 5, 海岚: 3, 青禾: 1, 松果: 0 },
};

const brandId = (category: string, index: number): number => Number(category) * 100 + index + 1;
const setId = (brand: number, position: number): number => brand * 10 + position;

/** Returns the brands of a category, or an empty list if there is no such category. */
export const brandsOf = (category: string) =>
  Object.entries(library[category] ?? {}).map(([name, count], index) => {
    const id = brandId(category, index);
    return { id, name, sets: Array.from({ length: count }, (_, position) => setId(id, position + 1)) };
  });

/** Returns the id of a code set. `position` starts at 1. */
export const codeSetId = (category: string, brand: string, position: number): number =>
  brandsOf(category).find(({ name }) => name === brand)!.sets[position - 1];

const all = new Set(Object.keys(library).flatMap((category) => brandsOf(category).flatMap(({ sets }) => sets)));

export const isCodeSetId = (id: unknown): boolean => all.has(Number(id));
