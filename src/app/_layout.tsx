import { ReturnedWords } from '@/common/drafts/returned-words';
import { RootLayout } from '@/shell/root-layout';

export default function Layout() {
  return (
    <RootLayout>
      <ReturnedWords />
    </RootLayout>
  );
}
