// A paragraph in a picture: each stretch of text stands where the phone's text layout has put it.
import type { Paragraph, Run } from '../text/paragraph';
import { cssColour } from './colours';
import { element, escaped, px, styles } from './html';

const DECORATIONS: Record<string, string> = { strikethrough: 'line-through', 'line-through': 'line-through' };

export function words({ lines }: Paragraph, left: number, top: number, density: number): string {
  const grounds: string[] = [];
  const texts = lines.flatMap((line) =>
    line.runs.flatMap((run: Run) => {
      if (run.view || !run.text.trim()) return [];
      const { size, letterSpacing, color, backgroundColor, decoration, features, fontName, italic } = run.style;
      const ground = cssColour(backgroundColor);
      const [x, y] = [left + run.x / density, top + line.baseline / density];
      if (ground) {
        const box = { x, y: top + line.top / density, width: run.width / density, height: line.height / density };
        grounds.push(element('rect', { ...box, fill: ground }));
      }
      const style = styles({
        font: `${italic ? 'italic ' : ''}${px(size / density)} '${fontName ?? 'system'}',sans-serif`,
        'letter-spacing': letterSpacing ? px(letterSpacing / density) : undefined,
        'font-feature-settings': features ? features.split(',').map((name) => `'${name}'`).join(',') : undefined,
        'text-decoration': decoration && decoration !== 'none' ? (DECORATIONS[decoration] ?? decoration) : undefined,
      });
      return [element('text', { x, y, fill: cssColour(color), style }, escaped(run.text))];
    }),
  );
  return element('svg', { class: 'words' }, grounds.join('') + texts.join(''));
}
