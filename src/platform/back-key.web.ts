/** In a browser the key is Escape. An open sheet hears it first, and then nothing else does. */
export function catchBackKey(onBack: () => void): () => void {
  const hear = ({ key }: KeyboardEvent) => key === 'Escape' && onBack();
  window.addEventListener('keyup', hear);
  return () => window.removeEventListener('keyup', hear);
}
