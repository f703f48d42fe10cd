import { requireOwner, showInvoice } from './api/billing.ts';
import { createFamily } from './family.ts';
import { permissionError, requireCaller } from './permissions.ts';
import { requireFound } from './refusals.ts';
import { getOwnerId } from './world/invoices.ts';

/** Documents are fetched with the member's cookie alone, without the headers of the API. */
export const receipts = createFamily();

receipts.get('/:name{.+\\.pdf}', (c) => {
  const { accountPurchases, bookings, invoices, orders, tickets } = c.env.world;
  const id = c.req.param('name').replace('.pdf', '');
  const invoice = invoices.find((other) => other.id === id || other.charge?.id === id);
  if (invoice !== undefined) {
    requireOwner(c, getOwnerId(invoice));
    const { amount, currencyCode, title } = showInvoice(c, invoice);
    const kind = invoice.id === id ? 'Invoice' : 'Receipt';
    return c.body(createPdf([kind, title, `${amount} ${currencyCode}`]), 200, PDF);
  }
  const { charge } = requireFound(
    [...bookings, ...tickets, ...orders, ...accountPurchases].find((record) => record.charge.id === id),
    'The receipt',
  );
  if (charge.userRef !== requireCaller(c).user.id) throw permissionError();
  const lines = ['Receipt', charge.id, `${charge.amount} ${charge.currencyCode}`, charge.label ?? ''];
  return c.body(createPdf(lines), 200, PDF);
});

const PDF = { 'Content-Type': 'application/pdf' };

function createPdf(lines: string[]): Uint8Array<ArrayBuffer> {
  const text = lines.map((line) => `(${line.replace(/[\\()]/g, '\\$&')}) Tj T*`).join('\n');
  const content = `BT /F1 18 Tf 28 TL 60 760 Td\n${text}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const start = file.length;
  file += `xref\n0 6\n0000000000 65535 f \n${offsets.join('')}`;
  file += `trailer\n<< /Size 6 /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`;
  return new TextEncoder().encode(file);
}
