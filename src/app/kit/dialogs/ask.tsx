import { type Words, wordsOf } from '../../text/s';
import { showSheet, useClose } from '../navigation/navigation';
import type { Subject } from '../navigation/navigation_stack';
import { type BasicDialogProps, BasicDialogWidget, DialogButtons } from './basic_dialog_widget';

export interface Question
  extends Pick<BasicDialogProps, 'height' | 'radius' | 'backgroundColor' | 'color'> {
  title?: Words;
  content: Words;
  yes?: Words;
  /** In place of the usual colour, for what can't be undone. */
  yesColor?: string;
  /** Without it, there is only one button, and the question is a notice. */
  no?: Words;
}

/**
 * Asks the user, maybe about an accessory. Answers true for "yes", false for "no", and nothing when
 * the sheet is dismissed.
 */
export const ask = (question: Question, subject?: Subject) =>
  showSheet<boolean>(<QuestionSheet {...question} />, { subject }).closed;

function QuestionSheet({ title, content, yes = 'dialogOk', yesColor, no, ...look }: Question) {
  const close = useClose<boolean>();
  return (
    <BasicDialogWidget
      {...look}
      title={title && wordsOf(title)}
      content={<p>{wordsOf(content)}</p>}
      buttons={
        <DialogButtons
          cancel={no && { label: wordsOf(no), onTap: () => close(false) }}
          confirm={{ label: wordsOf(yes), onTap: () => close(true), color: yesColor }}
        />
      }
    />
  );
}
