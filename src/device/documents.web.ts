import type * as Phone from './documents';

export const openDocument: typeof Phone.openDocument = async ({ type, load }) => {
  // Browsers open a tab only right after a press, not after a request.
  const tab = window.open();
  if (!tab) throw new Error('The browser opened no tab.');
  try {
    tab.location.href = URL.createObjectURL(new Blob([await load()], { type }));
  } catch (error) {
    tab.close();
    throw error;
  }
};

export const copyDocument: typeof Phone.copyDocument = async (uri) => uri;

export const deleteDocuments: typeof Phone.deleteDocuments = () => {};
