import { DocumentPage } from '../../kit/documents/document_page';
import { S } from '../../text/s';
import { useTextKey } from '../use_text_key';
import { enlargeByPinch } from './enlarge';
import { openLinksOutside } from './open_links_outside';

interface Props {
  address: string;
  title: string;
}

/** It can be touched as soon as it is seen, long before the last picture has come. */
function catchTouches(frame: HTMLIFrameElement | null) {
  if (!frame?.isConnected) return;
  const { contentDocument: shown } = frame;
  if (shown?.URL !== 'about:srcdoc') return void requestAnimationFrame(() => catchTouches(frame));
  shown.addEventListener('click', openLinksOutside);
  enlargeByPinch(shown);
}

/** One document, such as the privacy policy, shown as it is but without its scripts. */
export default function StatementPage(props: Props) {
  const addressKey = useTextKey(props.address, [
    'UserAgreement_url',
    'customerStatementUrl',
    'privacyStatementUrl',
  ]);
  const titleKey = useTextKey(props.title, [
    'UserAgreementContent',
    'customerStatement',
    'PrivacyPolicy',
    'privacyStatement',
  ]);
  const address = addressKey ? S[addressKey] : props.address;
  const title = titleKey ? S[titleKey] : props.title;
  return (
    <DocumentPage address={address} title={title}>
      {(document) => (
        <iframe
          srcDoc={`<base href="${encodeURI(address)}">${document.text()}`}
          title={title}
          sandbox="allow-same-origin"
          ref={catchTouches}
        />
      )}
    </DocumentPage>
  );
}
