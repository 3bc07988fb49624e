// Reading a unified diff, beside two parsers that one would otherwise take.
import gitdiffParser from 'gitdiff-parser';
import parseDiffPackage from 'parse-diff';

import { parseDiff } from '@/ui/code/parse-diff';

import { compare } from './measure';

const hunk = (start: number) => `@@ -${start},9 +${start},10 @@ export function LoginScreen() {
   const draft = useDraft('login');
   const [busy, setBusy] = useState(false);
 
-  const submit = () => signIn(draft.name, draft.password);
+  const submit = async () => {
+    setBusy(true);
+    await signIn(draft.name, draft.password).finally(() => setBusy(false));
+  };
 
   return (
     <Screen title="Sign in">
-      <Key label="Sign in" onPress={submit} />
+      <Key label="Sign in" busy={busy} onPress={submit} />
`;

const file = (path: string, hunks: number) => `diff --git a/${path} b/${path}
index 1f0c3a2..9b7d5e4 100644
--- a/${path}
+++ b/${path}
${Array.from({ length: hunks }, (_, index) => hunk(1 + index * 40)).join('')}`;

const files = (count: number, hunks: number) =>
  Array.from({ length: count }, (_, index) => file(`src/app/screen-${index}.tsx`, hunks)).join('');

/**
 * Orvane has to stay first, since compare sets the first candidate against the fastest of the
 * rest.
 */
const parsers = (diff: string) => ({
  Orvane: () => parseDiff(diff),
  'gitdiff-parser': () => gitdiffParser.parse(diff),
  'parse-diff': () => parseDiffPackage(diff),
});

export default {
  name: 'Diffs',
  run() {
    // A hunk is 14 lines with its header, so 1,400 of them make 19,600 lines; 40 files of 6 hunks,
    // with 4 header lines each, make 3,520.
    compare({
      'one small change': parsers(files(1, 1)),
      'a pull request of 40 files': parsers(files(40, 6)),
      'one file of 20,000 lines': parsers(files(1, 1400)),
    });
  },
};
