/**
 * Builds a small static HTML page, once when the module loads, with a line of text and two bars
 * for each station's deviation before and after.
 */
const LEVELS: [station: string, before: number, after: number][] = [
  ['Cork', 34, 3],
  ['Den Helder', 21, 2],
  ['Bergen', 47, 6],
  ['Vigo', 12, 2],
];

/**
 * One millimetre is two percent of the width: Bergen's 47 becomes 94%. Anything above 50 would run
 * past the full width.
 */
const bar = (millimetres: number, colour: string) =>
  `<div class="bar" style="width: ${millimetres * 2}%; background: ${colour}"></div>`;

/** The page that agents show. */
export const LEVELS_PAGE = `<!doctype html>
<html lang="en">
<title>Levels before and after</title>
<style>
  body { margin: 0; padding: 12px; font: 14px/1.5 system-ui; color: #1c2733; background: #fff }
  p { margin: 8px 0 2px }
  .bar { height: 8px; margin-bottom: 2px; border-radius: 4px }
</style>
<strong>How far the gauges are from the tide table</strong>
${LEVELS.map(
  ([station, before, after]) =>
    `<p>${station}: ${before} mm before, ${after} mm after</p>${bar(before, '#c3ccd6')}${bar(after, '#2a8597')}`,
).join('\n')}
</html>`;
