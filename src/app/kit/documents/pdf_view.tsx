// Its other build fails in web views that are a few years old.
import { GlobalWorkerOptions, getDocument, TouchManager } from 'pdfjs-dist/legacy/build/pdf.mjs';
import workerSrc from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?url';
import { EventBus, PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import 'pdfjs-dist/web/pdf_viewer.css';
import { useEffect, useRef, useState } from 'preact/hooks';
import { Spinner } from '../buttons/spinner';
import styles from './pdf_view.module.css';

GlobalWorkerOptions.workerSrc = workerSrc;

/** What documents may rely on without containing it: Asian character sets, image formats, signs. */
const supplements = import.meta.glob<string>(
  '/node_modules/pdfjs-dist/{cmaps/*.bcmap,wasm/*.wasm,standard_fonts/Foxit{Symbol,Dingbats}.pfb}',
  { query: '?url&no-inline', import: 'default', eager: true },
);

class Supplements {
  async fetch({ filename }: { filename: string }) {
    const path = Object.keys(supplements).find((name) => name.endsWith(`/${filename}`));
    const answer = path && (await fetch(supplements[path] as string));
    if (!answer) throw new Error(`${filename} is missing`);
    return new Uint8Array(await answer.arrayBuffer());
  }
}

interface PdfViewProps {
  data: Uint8Array;
  onFailure: (error: unknown) => void;
}

/** The pages of a PDF file under each other, as wide as the view. Two fingers enlarge them. */
export function PdfView({ data, onFailure }: PdfViewProps) {
  const container = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    const view = container.current as HTMLDivElement;
    const ending = new AbortController();
    const { signal } = ending;
    const eventBus = new EventBus();
    const viewer = new PDFViewer({ container: view, eventBus, removePageBorders: true });
    const fit = () => {
      // A page that is covered has no width.
      if (viewer.pdfDocument && view.clientWidth) viewer.currentScaleValue = 'page-width';
    };
    eventBus.on('pagesinit', fit);
    eventBus.on('pagesinit', () => setOpen(true));
    const pinch = (origin: number[], before: number, now: number) =>
      viewer.updateScale({ scaleFactor: now / before, origin, drawingDelay: 400 });
    // Its types know no functions.
    new TouchManager({ container: view, onPinching: pinch as never, signal });
    const turns = new ResizeObserver(fit);
    turns.observe(view);

    // The reader takes the bytes away.
    const loading = getDocument({ data: data.slice(), BinaryDataFactory: Supplements });
    loading.promise.then(
      (document) => signal.aborted || viewer.setDocument(document),
      (error) => signal.aborted || onFailure(error),
    );
    return () => {
      ending.abort();
      viewer.setDocument(null as never);
      turns.disconnect();
      void loading.destroy();
    };
  }, [data]);

  return (
    <div className={styles.frame}>
      <div ref={container} className={styles.view}>
        <div className="pdfViewer" />
      </div>
      {!isOpen && <Spinner size={36} />}
    </div>
  );
}
