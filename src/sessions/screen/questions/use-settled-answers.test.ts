import { act, renderHook } from '@testing-library/react-native';

import { keepWords, ownDrawer, whileSending } from '@/common/drafts/draft-store';
import { DRAFT_KEYS, draftOf, fillDraft } from '@/common/drafts/drafts';

import { answerKey, useSettledAnswers } from './use-settled-answers';

const box = () => draftOf(DRAFT_KEYS.session('t')).text;

test('an answer that was being typed goes into the box when others settle its question', async () => {
  const begun = answerKey('t', 'q');
  fillDraft(DRAFT_KEYS.session('t'), 'By the way');
  keepWords(begun, { choices: [{ picked: [], other: 'Neither of them', withOther: true }] });
  const { rerender } = await renderHook(({ open }: { open?: string }) => useSettledAnswers('t', open), {
    initialProps: { open: 'q' },
  });
  await rerender({ open: undefined });
  expect(box()).toBe('By the way');

  let arrive = () => {};
  const sending = whileSending(begun, ownDrawer(), () => new Promise<void>((resolve) => (arrive = resolve)));
  await rerender({ open: '' });
  expect(box()).toBe('By the way');

  await act(async () => {
    arrive();
    await sending;
  });
  expect(box()).toBe('Neither of them\nBy the way');
});
