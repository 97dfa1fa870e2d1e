/**
 * Names the fields of the state that a part of a descriptor uses, so that the compiler can compare them with the kind's
 * default state. `uses` never has a value.
 */
export interface Uses<Field> {
  uses?: Field;
}
