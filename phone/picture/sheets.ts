// Contact sheets: many pictures on few pages.
import fs from 'node:fs';
import path from 'node:path';

import { borrowBrowser, returnBrowser } from './browser';
import { element, escaped } from './html';

const COLUMNS = 6;
const ROWS = 2;
const WIDTH = 300;

const tile = (file: string) => {
  const source = `data:image/png;base64,${fs.readFileSync(file).toString('base64')}`;
  return `<figure><figcaption>${escaped(path.basename(file, '.png'))}</figcaption>${element('img', { width: WIDTH, src: source })}</figure>`;
};

/** Puts the pictures on sheets beside them. Gives the sheets' files. */
export async function contactSheets(pictures: string[], name: string): Promise<string[]> {
  const page = await (await borrowBrowser()).newPage({ viewport: { width: COLUMNS * (WIDTH + 12) + 12, height: 400 } });
  const sheets: string[] = [];
  for (let at = 0; at < pictures.length; at += COLUMNS * ROWS) {
    const tiles = pictures
      .slice(at, at + COLUMNS * ROWS)
      .map(tile)
      .join('');
    await page.setContent(
      `<style>body{margin:12px;display:flex;flex-wrap:wrap;gap:12px;background:#555;color:#fff;font:13px sans-serif}figure{margin:0}</style>${tiles}`,
    );
    const file = `${name}-${String(sheets.length + 1).padStart(2, '0')}.png`;
    await page.screenshot({ path: file, fullPage: true });
    sheets.push(file);
  }
  await page.close();
  await returnBrowser();
  return sheets;
}
