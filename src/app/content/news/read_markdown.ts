import DOMPurify from 'dompurify';
import { parse } from 'marked';

/** What could cover the app, ask the user for something, or be taken for a part of the page. */
const FORBID_TAGS = ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'];
const FORBID_ATTR = ['style', 'class', 'id', 'name', 'autoplay'];

/** Markdown from outside as elements, without anything that could run or reach beyond them. */
export const readMarkdown = (text: string) =>
  DOMPurify.sanitize(parse(text, { async: false }), {
    USE_PROFILES: { html: true },
    FORBID_TAGS,
    FORBID_ATTR,
    RETURN_DOM_FRAGMENT: true,
  }) as DocumentFragment;
