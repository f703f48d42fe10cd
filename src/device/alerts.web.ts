import type * as Phone from './alerts';
import { build } from './build';

// `Alert` does nothing in react-native-web.

export const alertError: typeof Phone.alertError = ({ title, text }) => {
  openDialog(title, text, [{ label: 'OK' }]);
};

export const alertConfirmation: typeof Phone.alertConfirmation = ({ title, text, ...buttons }) => {
  const dialog = openDialog(title, text, [
    { label: buttons.buttonNoLabel, onPress: buttons.onButtonNoPress },
    { label: buttons.buttonYesLabel, onPress: buttons.onButtonYesPress },
  ]);
  dialog.addEventListener('keydown', (event) => {
    if (event.key === 'Escape') event.preventDefault();
  });
};

export const alertSuccess: typeof Phone.alertSuccess = ({ text }) => {
  const toast = element('div', { className: 'alert-toast', textContent: text });
  toasts.append(toast);
  // Reopened, to lie above a dialog that has opened meanwhile.
  if (toasts.matches(':popover-open')) toasts.hidePopover();
  toasts.showPopover();
  setTimeout(() => toast.remove(), 3000);
};

function openDialog(
  title: string | undefined,
  text: string,
  buttons: { label: string; onPress?: () => void }[],
) {
  const dialog = element('dialog', {
    className: 'alert-dialog',
    role: 'alertdialog',
    ariaLabel: title ?? text,
  });
  const actions = buttons.map(({ label, onPress }) => {
    const button = element('button', { type: 'button', textContent: label });
    button.addEventListener('click', () => {
      dialog.close();
      onPress?.();
    });
    return button;
  });
  const footer = element('footer');
  footer.append(...actions);
  if (title) dialog.append(element('h2', { textContent: title }));
  dialog.append(element('p', { textContent: text }), footer);
  dialog.addEventListener('close', () => dialog.remove());
  document.body.append(dialog);
  dialog.showModal();
  return dialog;
}

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
): HTMLElementTagNameMap[Tag] {
  return Object.assign(document.createElement(tag), properties);
}

const accent = build.colorThemeAccent;
const toasts = element('div', { className: 'alert-toasts', role: 'status', popover: 'manual' });
const style = element('style', {
  textContent: `
    .alert-dialog {
      --accent: light-dark(${accent}, color-mix(in srgb, ${accent} 40%, white));
      color-scheme: light dark;
      box-sizing: border-box;
      width: min(100vw - 48px, 360px);
      padding: 24px;
      border: 0;
      border-radius: 28px;
      background: light-dark(#f3f1f4, #2a2a2d);
      color: light-dark(#1c1b1f, #e6e1e5);
      font: 14px/20px Roboto, sans-serif;
    }
    .alert-dialog::backdrop { background: rgb(0 0 0 / 40%); }
    .alert-dialog h2 { margin: 0 0 16px; font-size: 24px; line-height: 32px; font-weight: 400; }
    .alert-dialog p { margin: 0 0 24px; white-space: pre-line; opacity: 0.8; overflow-wrap: anywhere; }
    .alert-dialog footer { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; }
    .alert-dialog button {
      min-height: 40px;
      padding: 0 12px;
      border: 0;
      border-radius: 20px;
      background: none;
      color: var(--accent);
      font: inherit;
      font-weight: 500;
      cursor: pointer;
    }
    .alert-dialog button:hover { background: color-mix(in srgb, var(--accent) 10%, transparent); }
    .alert-dialog button:focus-visible { outline: 2px solid var(--accent); }
    .alert-toasts {
      inset: auto 0 72px;
      width: fit-content;
      max-width: calc(100vw - 48px);
      margin: 0 auto;
      padding: 0;
      border: 0;
      background: none;
      overflow: visible;
      pointer-events: none;
    }
    .alert-toast {
      width: fit-content;
      margin: 8px auto 0;
      padding: 12px 20px;
      border-radius: 24px;
      background: #313033;
      color: #f4eff4;
      font: 14px/20px Roboto, sans-serif;
      box-shadow: 0 2px 8px rgb(0 0 0 / 30%);
    }
  `,
});
document.head.append(style);
document.body.append(toasts);
