/** A browser ends the drag of a mouse with a click on what was dragged. Nobody meant that as a press. */
export function dragEnded() {
  const swallow = (click: Event) => click.stopPropagation();
  window.addEventListener('click', swallow, { capture: true, once: true });
  setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
}
