import { render, screen } from '@testing-library/react-native';

import { UpgradeSheet } from './upgrade-sheet';

test('whoever lets an agent do something sees all that it will read', () => {
  const ask = { title: 'Let Quill do this?', intro: '', quote: 'Is it in the manual?\u{e0021}', confirm: 'Let it' };
  render(<UpgradeSheet open ask={ask} onClose={() => {}} onConfirm={() => {}} />);
  screen.getByText('Is it in the manual?⟨U+E0021⟩');
});
