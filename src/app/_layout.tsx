/*
 * Wraps the app in the root layout, giving it firstReads as a prop and ReturnedWords as its child.
 */
import { ReturnedWords } from '@/common/drafts/returned-words';
import { firstReads } from '@/sessions/home/first-reads';
import { RootLayout } from '@/shell/root-layout';

export default function Layout() {
  return (
    <RootLayout firstReads={firstReads}>
      <ReturnedWords />
    </RootLayout>
  );
}
