/** Rows of invoices and of what they charge for. */
export { ButtonFullInvoice, ButtonFullReceipt, ListItemButtonInvoiceItem } from './invoice-rows';
