import { DocumentPage } from '../../kit/document_page';
import { S } from '../../text/s';
import { PdfView } from './pdf_view';

/** The printed manual of a family. */
export const InstructionManualPage = ({ address }: { address: string }) => (
  <DocumentPage address={address} title={S.operation_instructions}>
    {({ bytes }, fail) => <PdfView data={bytes} onFailure={fail} />}
  </DocumentPage>
);
