import { ReturnedWords } from '@/common/drafts/returned-words';
import { startFirstReads } from '@/sessions/home/first-reads';
import { RootLayout } from '@/shell/root-layout';

export default function Layout() {
  return (
    <RootLayout onSignInRestored={startFirstReads}>
      <ReturnedWords />
    </RootLayout>
  );
}
