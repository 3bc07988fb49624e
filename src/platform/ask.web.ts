// The browser's twin: a dialog of the page, which a test can read and answer. Its look stands in public/index.html.
import type { Question } from './question';

const element = <Tag extends keyof HTMLElementTagNameMap>(tag: Tag, textContent = '') =>
  Object.assign(document.createElement(tag), { textContent });

export const ask = <Id extends string>({ title, message, keys, cancel = 'Cancel' }: Question<Id>) =>
  new Promise<Id | null>((resolve) => {
    const dialog = Object.assign(element('dialog'), { role: 'alertdialog', ariaLabel: title });
    const buttons = [{ id: '', label: cancel }, ...keys].map(({ id, label }) =>
      Object.assign(element('button', label), { onclick: () => dialog.close(id) }),
    );
    dialog.onclose = () => {
      dialog.remove();
      resolve((dialog.returnValue as Id) || null);
    };
    dialog.append(element('h2', title), element('p', message), ...buttons);
    document.body.append(dialog);
    dialog.showModal();
  });
