/** In a browser it is Escape. A sheet that is open hears it first, and keeps it to itself. */
export function catchBackKey(onBack: () => void): () => void {
  const hear = ({ key }: KeyboardEvent) => key === 'Escape' && onBack();
  window.addEventListener('keyup', hear);
  return () => window.removeEventListener('keyup', hear);
}
