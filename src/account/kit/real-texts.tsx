// Whole texts as agents and repositories have them, for looking at what is easily drawn wrongly.
import { MarkdownFile } from '@/code/repositories/markdown-file';
import { Screen } from '@/ui/components/screen';
import { ScreenHeader } from '@/ui/components/screen-header';
import { ScrollPage } from '@/ui/components/scroll-page';
import { SectionHeader } from '@/ui/components/section-header';
import { Surface } from '@/ui/components/surface';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

/**
 * Indentation decides what belongs to what. Under "1." the fence is indented by three spaces, and
 * under "10." by four, because the marker is one character wider; with less, the block would fall
 * out of its item. The outer fence of the last block has four backticks, so the lines with three
 * inside it are text and don't close it. The second numbered list starts at 9, and a renderer that
 * counts from 1 would contradict the sentence above it.
 */
const ANSWER = `The gauge in Kiel sends each reading twice. I traced it to the retry in \`upload.ts\`, see https://example.com/incidents/41.

1. **Stop the second upload.** The retry has to ask first:

   \`\`\`ts title="src/upload.ts"
   if (await hub.has(reading.id)) {
     return 'already there';
   }
   \`\`\`

   Without this the next steps don't hold.

2. **Clean up what is there.** Two ways:
   - by hand, about 40 rows
   - with the script:
     1. \`npm run doubles -- --dry\`
     2. look at the list

       Lines with a star were charted already.
3. Deploy, then watch these:
   - [x] unit tests
   - [ ] the tide chart of Monday
   - [ ] alarms

Points 9 and 10 of your list are still open:

9. The label on the lid
10. The spare battery, which is described like this:

    \`\`\`\`md
    ## Battery
    \`\`\`sh
    gauge battery --swap
    \`\`\`
    \`\`\`\`

Shall I go on with 2 or with 3?`;

/**
 * Mixes raw HTML with Markdown, as many READMEs do. The row of dashes makes "Getting started" a
 * heading only because it follows the text directly; after a blank line it would be a rule. The
 * link to #getting-started points at that heading, and [the format][format] finds its address in
 * the last line. The install commands are code by their four spaces alone. Some links and pictures
 * are relative to the repository, with and without "./".
 */
const README = `<!-- This file is written by hand. -->
<h1 align="center">
  <img src="docs/logo.svg" width="80" alt="">
  Tide gauge
</h1>

<p align="center">
  <a href="https://example.com/builds"><img src="https://example.com/build.svg" alt="Build passing"></a>
  <a href="https://example.com/licence"><img src="https://example.com/mit.svg" alt="MIT licence"></a>
</p>

Reads the water level every ten seconds and sends it to
the hub. Without a network it keeps a week of readings, which
[the format][format] makes possible.

- [Getting started](#getting-started)
  - [Wiring](docs/wiring.md)
  - [Settings](./docs/settings.md "All of them")
- [What is new](CHANGELOG.md)

Getting started
---------------

Connect the gauge&nbsp;and run

    npm install
    npm run gauge -- --port /dev/ttyUSB0

![The gauge on its pole](docs/pole.jpg)

> **Note**
> The sensor needs a minute to warm up.

| Option | Default |
|:--|--:|
| \`port\` | /dev/ttyUSB0 |
| \`every\` | 10 s |

<details>
<summary>Older boards</summary>

Boards before 2021 speak <kbd>9600</kbd> baud.

</details>

[format]: https://example.com/format`;

/**
 * The blank line before the dashes keeps them a rule; directly under the list they would no longer
 * stand clear of its text. Starred points sit inside step 2, and step 3 follows them without a
 * gap, yet has to be numbered on from 2.
 */
const PLAN = `# Keep the login page's text

## Why
People lose what they typed when the hub is away.

## Steps
1. Hold the form in one record

   All fields, also the ones that are folded.

2. Write it to the phone
   * after each pause
   * when the app is left
3. Restore it, and test both roads

---
*Risk:* an old draft could come back after a sign-out. Step 2 deletes it then.`;

/**
 * The README goes through MarkdownFile, which also gets an id, a branch name and a path, since the
 * text alone doesn't say what its relative links start from. The other two texts are handed to
 * Markdown as they are.
 */
export const RealTexts = () => (
  <Screen>
    <ScreenHeader title="Real texts" />
    <ScrollPage testID="real-texts">
      <SectionHeader label="An agent's answer" />
      <Markdown text={ANSWER} />
      <SectionHeader label="A README" />
      <Surface style={{ padding: SPACE.lg }}>
        <MarkdownFile id="gauge-firmware" at="main" path="README.md" text={README} />
      </Surface>
      <SectionHeader label="A plan" />
      <Surface style={{ padding: SPACE.lg }}>
        <Markdown text={PLAN} />
      </Surface>
    </ScrollPage>
  </Screen>
);
