/**
 * What an accessory holds, and what the user wants of it. `bean` is one object that link, model and
 * pages share for good: it shows a wish until that has ended, then again what the accessory holds.
 * Lists in it are replaced, never changed in place.
 */
export class HeldRecord<Bean extends object> {
  private readonly unknown: Bean;
  private held: Bean;
  /** The newest wish for each field. */
  private readonly wishes = new Map<keyof Bean, Partial<Bean>>();

  /** Takes a fresh record, in which every value is still unknown. */
  constructor(readonly bean: Bean) {
    this.unknown = { ...bean };
    this.held = { ...bean };
  }

  /** Takes what the accessory tells. A wish that hasn't ended stays in sight. */
  hold(told: Partial<Bean>) {
    Object.assign(this.held, told);
    this.show(told);
  }

  /**
   * Shows what the user wants. Call the answered function when the wish has ended: with true once
   * the accessory has taken it, with false when it was refused, not sent or not answered.
   */
  wish(wanted: Partial<Bean>) {
    const { held } = this;
    for (const field of fieldsOf(wanted)) this.wishes.set(field, wanted);
    Object.assign(this.bean, wanted);
    return (isTaken: boolean) => {
      if (isTaken) Object.assign(held, wanted);
      for (const field of fieldsOf(wanted))
        if (this.wishes.get(field) === wanted) this.wishes.delete(field);
      this.show(wanted);
    };
  }

  /** The accessory has gone, or another has come in its place. */
  forget() {
    this.held = { ...this.unknown };
    this.wishes.clear();
    this.show(this.unknown);
  }

  private show(fields: Partial<Bean>) {
    for (const field of fieldsOf(fields))
      if (!this.wishes.has(field)) this.bean[field] = this.held[field];
  }
}

const fieldsOf = <Bean extends object>(values: Partial<Bean>) =>
  Object.keys(values) as (keyof Bean)[];
