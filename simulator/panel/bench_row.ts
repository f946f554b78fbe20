/**
 * One line of the bench; what it holds decides its control.
 *
 * | holds                        | shown as                                            |
 * |------------------------------|-----------------------------------------------------|
 * | a truth value and `set`      | a switch                                            |
 * | a number and `set`           | a number field, from `min` (0) to `max` (100)       |
 * | a text, `options` and `set`  | a choice                                            |
 * | a text and `set`             | a text field                                        |
 * | a value alone                | the value, for the eye                              |
 * | `press`                      | a button; buttons in a row stand side by side       |
 */
export type BenchRow =
  | { label: string; value: boolean; set(value: boolean): void }
  | { label: string; value: number; set(value: number): void; min?: number; max?: number }
  | { label: string; value: string; set(value: string): void; options?: Options }
  | { label: string; value: string | number }
  | { label: string; press(): void };

/** The values to choose from, or each value with its name. */
export type Options = readonly string[] | Readonly<Record<string, string>>;

/** A switch for a field. */
export const switchRow = <Name extends string>(
  label: string,
  owner: Record<Name, boolean>,
  name: Name,
): BenchRow => ({
  label,
  value: owner[name],
  set(value: boolean) {
    owner[name] = value;
  },
});
