/** Milliseconds within which an overlay may answer what it is to draw by telling it. */
const ANSWER = 1000;

const NOTHING = { text: '', at: 0, patience: ANSWER };

/** What an overlay was given last: one that answers all by telling it would never come to rest. */
export class GivenToOverlay {
  private last = NOTHING;

  /**
   * Whether it is to be given this, which then counts as given. `isTold`: it has just told this itself. If
   * it was given the same a moment ago, that was only its answer. A slow one gets ever more time for it.
   */
  isNews(text: string, isTold: boolean) {
    const { last } = this;
    const now = Date.now();
    const isAnswer = isTold && text === last.text;
    if (isAnswer && now < last.at + last.patience) return false;
    this.last = { text, at: now, patience: isAnswer ? 2 * last.patience : ANSWER };
    return true;
  }

  forget() {
    this.last = NOTHING;
  }
}
