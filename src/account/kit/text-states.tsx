/*
 * Shows fixed samples of Markdown, a diff, source code and an HTML page, each through the
 * component that draws that sort of text. The diff is parsed first and handed on as files; the
 * others go in as plain strings. Only the page has state: it reports its height, and that height
 * comes back to it as style.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { CodeLines } from '@/ui/code/code-lines-view';
import { DiffFiles } from '@/ui/code/diff-files';
import { parseDiff } from '@/ui/code/parse-diff';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Markdown } from '@/ui/richtext/markdown';
import { PAGE_HEIGHT } from '@/ui/richtext/page-document';
import { SandboxedPage } from '@/ui/richtext/sandboxed-page';

import { EdgeToEdge, LONG_WORD } from './kit-layout';

/**
 * The long word stands in a paragraph, in inline code and in a table cell, three places that have
 * to cope with a word wider than their space.
 */
const MARKDOWN = `# Heading one
### Heading three

Words in *italics*, **strong _and_ slanted**, a [link](https://example.com) and the ${LONG_WORD}.

- A point
- \`${LONG_WORD}\`

> What somebody said,
> in two lines.

---

\`\`\`
const wide = 'A line of code that is much wider than any phone';
\`\`\`

| Left | Centre | Right |
| :-- | :-: | --: |
| ${LONG_WORD} | 2 | 3 |
`;

/**
 * Four files, four cases: changed lines, a binary file, a header without any hunk, and a new file
 * of one line. The first hunk runs from 998 to 1001, so its line numbers grow from three digits to
 * four on the way. Its empty context line consists of one space, which marks it as context;
 * trimming it would break the hunk's form.
 */
const DIFF = `diff --git a/src/account/sign-in/forms/password/login.ts b/src/account/sign-in/forms/password/login.ts
@@ -998,4 +998,4 @@ export function login()
 const draft = readDraft();
-await sleep(500);
+await waitFor(() => screen.getByText('Signed in'), { timeout: 5000 });
 
 return draft;
diff --git a/logo.png b/logo.png
Binary files a/logo.png and b/logo.png differ
diff --git a/package-lock.json b/package-lock.json
diff --git a/docs/${LONG_WORD}.md b/docs/${LONG_WORD}.md
@@ -0,0 +1 @@
+Gilt ab Montag.
`;

const CODE = `import { readDraft } from './drafts';

export async function login() {
  const draft = readDraft();
  if (!draft) return null;
  await signIn(draft.name, draft.password, { remember: true, device: 'phone' });
  return draft;
}
`;

/**
 * Opening the details adds a paragraph 120px high, which makes the page change its height after it
 * has loaded.
 */
const PAGE = `<body style="margin: 0; padding: 12px; background: white; font: 15px sans-serif">
  <p>A page that an agent wrote. <a href="https://example.com">This link leads nowhere.</a></p>
  <details><summary>Grow and shrink</summary><p style="height: 120px">Its place follows its height.</p></details>
</body>`;

/** Markdown, code and whatever else people and agents write. */
export function TextStates() {
  // Starts at the smallest height and then takes each one the page reports. Without this way back,
  // the view would keep its first height when the details open.
  const [pageHeight, setPageHeight] = useState(PAGE_HEIGHT.min);
  return (
    <>
      <SectionHeader label="Markdown" />
      <Markdown text={MARKDOWN} />

      <SectionHeader label="Diff" />
      <EdgeToEdge>
        <View style={styles.diff}>
          <DiffFiles files={parseDiff(DIFF)} bottom={0} />
        </View>
      </EdgeToEdge>

      <SectionHeader label="Code" />
      <EdgeToEdge>
        <View style={styles.code}>
          <CodeLines text={CODE} line={6} mark="draft" />
        </View>
      </EdgeToEdge>

      <SectionHeader label="Page" />
      <SandboxedPage
        testID="kit-page"
        html={PAGE}
        scroll={false}
        onHeight={setPageHeight}
        style={{ height: pageHeight }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  diff: { height: 420 },
  code: { height: 180 },
});
