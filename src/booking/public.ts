/** "This booking was canceled by Nora Whitfield on March 5." */
export { SectionFooterDeleteNotice } from './manage/delete-notice';
