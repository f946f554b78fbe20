import { Check, Minus, Plus } from 'lucide-preact';
import { colorOf, cssOf } from '../../app/kit/colors/color';
import type { Slot } from './edited_colors';
import { type Colors, MOST_COLORS } from './light_data';
import styles from './lights.module.css';

interface ColorPickerListProps {
  title: string;
  zone: Slot['zone'];
  colors: Colors;
  selected: Slot;
  onSelect: (slot: Slot) => void;
  onAdd: () => void;
  onRemove: () => void;
}

/** The colours of one side, with a button at each end that takes one away or adds one. */
export const ColorPickerList = (props: ColorPickerListProps) => {
  const { title, zone, colors, selected, onSelect, onAdd, onRemove } = props;
  return (
    <div className={styles.colors}>
      <span>{title}</span>
      <button
        type="button"
        aria-label={`${title} −`}
        disabled={colors.length < 2}
        onClick={onRemove}
      >
        <Minus size={12} />
      </button>
      {colors.map((color, place) => {
        const isSelected = selected.zone === zone && selected.place === place;
        const ground = colorOf(color);
        return (
          <button
            key={place}
            type="button"
            aria-label={`${title} ${place + 1}: ${cssOf(ground)}`}
            aria-pressed={isSelected}
            onClick={() => onSelect({ zone, place })}
          >
            <i style={{ backgroundColor: cssOf(ground), color: cssOf(0xffffff - ground) }}>
              {isSelected && <Check size={16} />}
            </i>
          </button>
        );
      })}
      <button
        type="button"
        aria-label={`${title} +`}
        disabled={colors.length === MOST_COLORS}
        onClick={onAdd}
      >
        <Plus size={12} />
      </button>
    </div>
  );
};
