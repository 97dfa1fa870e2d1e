import { whole } from "./whole";

/** So many of a list, from this place on, which counts from 0. */
export const partOf = <T>(list: T[], offset: unknown, count: unknown): T[] => {
  const from = whole(offset);
  return list.slice(from, from + whole(count, 1));
};

/** Page by page, from 1. */
export const pageOf = <T>(list: T[], page: unknown, size: unknown = 20): T[] => {
  const end = whole(page, 1) * whole(size, 1);
  return list.slice(end - whole(size), end);
};
