// The browser's twin: a dialog of the page around the browser's own field. Its look stands in public/index.html.

const element = <Tag extends 'dialog' | 'form' | 'input' | 'button'>(tag: Tag, facts: object) => {
  const made = document.createElement(tag);
  Object.assign(made, facts);
  return made;
};

export const askDate = (mode: 'date' | 'time', value: Date) =>
  new Promise<Date | null>((resolve) => {
    // `toISOString` writes UTC, so the time is shifted first to make its digits local. At UTC+2
    // the offset is -120, and 14:05, which is 12:05 in UTC, comes out as "14:05".
    const local = new Date(value.getTime() - value.getTimezoneOffset() * 60_000).toISOString();
    const shown = { date: local.slice(0, 10), time: local.slice(11, 16) };
    const name = mode === 'date' ? 'Day' : 'Time';
    const field = element('input', { type: mode, value: shown[mode], required: true, ariaLabel: name });
    if (mode === 'date') field.max = '9999-12-31';

    const dialog = element('dialog', { ariaLabel: name });
    // Sending this form closes the dialog with the value of the pressed button, here "set". Cancel
    // and Escape leave that value empty.
    const form = element('form', { method: 'dialog' });
    form.append(
      field,
      element('button', { type: 'button', textContent: 'Cancel', onclick: () => dialog.close() }),
      element('button', { value: 'set', textContent: 'OK' }),
    );
    dialog.onclose = () => {
      dialog.remove();
      // Only the half that was asked for changes, so a new time keeps its day.
      shown[mode] = field.value;
      resolve(dialog.returnValue === 'set' ? new Date(`${shown.date}T${shown.time}`) : null);
    };
    dialog.append(form);
    document.body.append(dialog);
    dialog.showModal();
  });
