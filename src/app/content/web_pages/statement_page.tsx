import { DocumentPage } from '../../kit/documents/document_page';
import { openLinksOutside } from './open_links_outside';

interface Props {
  address: string;
  title: string;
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
          onLoad={({ currentTarget }) =>
            currentTarget.contentDocument?.addEventListener('click', openLinksOutside)
          }
        />
      )}
    </DocumentPage>
  );
}
