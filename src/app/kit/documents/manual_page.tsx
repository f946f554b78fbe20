import { DocumentPage } from './document_page';
import { PdfView } from './pdf_view';

/** The printed manual of an accessory. */
export const ManualPage = (props: { address: string; title: string }) => (
  <DocumentPage {...props}>
    {({ bytes }, fail) => <PdfView data={bytes} onFailure={fail} />}
  </DocumentPage>
);
