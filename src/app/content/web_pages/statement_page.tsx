import { DocumentPage } from '../../kit/documents/document_page';
import { openLinksOutside } from './open_links_outside';

interface Props {
  address: string;
  title: string;
}

/** Links can be tapped as soon as they are seen, long before the last picture has come. */
function catchLinks(frame: HTMLIFrameElement | null) {
  if (!frame?.isConnected) return;
  const { contentDocument: shown } = frame;
  if (shown?.URL === 'about:srcdoc') shown.addEventListener('click', openLinksOutside);
  else requestAnimationFrame(() => catchLinks(frame));
}

/** One document, such as the privacy policy, shown as it is but without its scripts. */
export default function StatementPage({ address, title }: Props) {
  return (
    <DocumentPage address={address} title={title}>
      {(document) => (
        <iframe
          srcDoc={`<base href="${encodeURI(address)}">${document.text()}`}
          title={title}
          sandbox="allow-same-origin"
          ref={catchLinks}
        />
      )}
    </DocumentPage>
  );
}
