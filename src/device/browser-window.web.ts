import type * as Phone from './browser-window';

export const openBrowserWindow: typeof Phone.openBrowserWindow = (url) => {
  const page = window.open(url, '_blank', 'popup,width=480,height=800');
  if (!page) return { closed: Promise.reject(new Error('The browser blocked the window.')), close() {} };
  let timer: ReturnType<typeof setInterval>;
  const closed = new Promise<void>((resolve) => {
    timer = setInterval(() => page.closed && resolve(), 200);
  });
  return {
    closed,
    close() {
      clearInterval(timer);
      page.close();
    },
  };
};
