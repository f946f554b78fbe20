interface TextBtCheckProps {
  defaultText: string;
  checkText: string;
  color?: string;
  isCheck: boolean;
  onChanged: (isCheck: boolean) => void;
}

/** A text that switches something and says what a tap does next. Its owner draws it anew. */
export function TextBtCheck(props: TextBtCheckProps) {
  const { defaultText, checkText, color, isCheck, onChanged } = props;
  /** Lasts from one drawing to the next, so that every tap between them turns it over. */
  let isChecked = isCheck;
  return (
    <button
      type="button"
      style={{ color, fontSize: 'calc(14 * var(--w))' }}
      onClick={() => {
        isChecked = !isChecked;
        onChanged(isChecked);
      }}
    >
      {isCheck ? checkText : defaultText}
    </button>
  );
}
