/** Where the part of a type's name ends that a person would say; the first to be found counts. */
const ENDS = [" ", "QZ", "P-"];

/** How a new device is called at first, from its type's name in the cloud. */
export function nameOfType(typeName: string): string {
  const end = ENDS.find((mark) => typeName.includes(mark));
  // Blanks that don't break would never be found by voice.
  return (end === undefined ? typeName : typeName.slice(0, typeName.indexOf(end))).replaceAll("\u00a0", " ");
}
