/*
 * Offers three keys that bring up a single-choice sheet, a multiple-choice sheet and a set of
 * toasts. One piece of state says which sheet is open, and two more hold what is picked, so a
 * choice outlasts closing its sheet.
 */
import { useState } from 'react';

import { toggled } from '@/lib/toggled';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';

import { Line, LONG_WORD, nothing } from './kit-layout';

/**
 * The label doubles as the id, so the picked values below are plain labels. The first sheet takes
 * only Bug, Design and Docs; the long word and the disabled entry appear in the second.
 */
const LABELS = ['Bug', 'Design', 'Docs', 'Security', 'Speed', 'Tests', LONG_WORD, 'Retired'].map((label) => ({
  id: label,
  label,
  disabled: label === 'Retired',
}));

/**
 * One press raises three toasts in a row: a plain one, one with an action and one with a long
 * text.
 */
function showToasts() {
  showToast('Copied');
  showToast('Archived', 'success', { label: 'Undo', onPress: nothing });
  showToast(`Die ${LONG_WORD} wurde nicht gespeichert.`, 'danger');
}

/** Sheets, menus, questions and toasts. */
export function OverlayStates() {
  // Holding one name instead of two flags means that the sheets can't both be open; null closes
  // either.
  const [open, setOpen] = useState<'one' | 'several' | null>(null);
  const [one, setOne] = useState('Bug');
  const [several, setSeveral] = useState(['Bug', 'Docs']);
  const close = () => setOpen(null);
  return (
    <>
      <SectionHeader label="Pickers and toasts" />
      <Line>
        <Key label="Pick one" onPress={() => setOpen('one')} />
        <Key label="Pick several" onPress={() => setOpen('several')} />
        <Key label="Toasts" onPress={showToasts} />
      </Line>
      <PickerSheet
        open={open === 'one'}
        onClose={close}
        title="Label"
        options={LABELS.slice(0, 3)}
        selected={[one]}
        onPick={setOne}
      />
      <PickerSheet
        multi
        open={open === 'several'}
        onClose={close}
        title={LONG_WORD}
        subtitle="As many as you like"
        options={LABELS}
        selected={several}
        onPick={(id) => setSeveral(toggled(several, id))}
      />
    </>
  );
}
