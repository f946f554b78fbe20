interface TextBtCheckProps {
  defaultText: string;
  checkText: string;
  color?: string;
  isCheck: boolean;
  onChanged: (isCheck: boolean) => void;
}

/** A text that switches something and says what a tap does next. */
export const TextBtCheck = ({
  defaultText,
  checkText,
  color,
  isCheck,
  onChanged,
}: TextBtCheckProps) => (
  <button
    type="button"
    style={{ color, fontSize: 'calc(14 * var(--w))' }}
    onClick={() => onChanged(!isCheck)}
  >
    {isCheck ? checkText : defaultText}
  </button>
);
