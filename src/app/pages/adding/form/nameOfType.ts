/**
 * Separators that end the readable part of a type's name. The first one in this list that the name contains is used.
 */
const ENDS = [" ", "QZ", "P-"];

/** Returns the initial name of a new device, from the name of its type in the cloud. */
export function nameOfType(typeName: string): string {
  const end = ENDS.find((mark) => typeName.includes(mark));
  // Voice control would never find a name with non-breaking spaces.
  return (end === undefined ? typeName : typeName.slice(0, typeName.indexOf(end))).replaceAll("\u00a0", " ");
}
