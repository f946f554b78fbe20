import { useLayoutEffect, useRef } from 'preact/hooks';
import { openLinksOutside } from '../web_pages/open_links_outside';
import styles from './custom_markdown_widget.module.css';
import { readMarkdown } from './read_markdown';

/** A text in markdown, as long as it is. It scrolls with its page. */
export function CustomMarkdownWidget({ text }: { text: string }) {
  const body = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const content = readMarkdown(text);
    for (const picture of content.querySelectorAll('img')) {
      picture.dataset.coming = '';
      picture.onload = () => picture.removeAttribute('data-coming');
      picture.onerror = () => picture.replaceWith(picture.alt);
    }
    body.current?.replaceChildren(...inParts(content));
  }, [text]);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only its links take taps
    // biome-ignore lint/a11y/useKeyWithClickEvents: a key clicks a link, too
    <div ref={body} className={styles.text} onClick={openLinksOutside} />
  );
}

const PART_LENGTH = 20;

/** A browser lays out and paints only those parts of a long text that are near the screen. */
function inParts(content: DocumentFragment) {
  const parts: HTMLElement[] = [];
  while (content.firstChild) {
    const part = document.createElement('section');
    while (content.firstChild && part.childElementCount < PART_LENGTH)
      part.append(content.firstChild);
    parts.push(part);
  }
  return parts;
}
