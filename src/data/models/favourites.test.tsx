/*
 * Stars models through the hook against a test hub and compares what the phone shows with what the
 * hub stored, while answers are slow, refused or lost.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { userId } from 'local-hub/sample/people';
import { testPhone } from 'local-hub/testing/phone';

import { toasts } from '@/ui/components/feedback/toasts';

import { useFavouriteModels } from './favourites';

const { hub, wrapper } = testPhone();
const onHub = () => hub.companies[0]!.preferences[userId('mara')]!.preferences.favourite_models;

test('no star drops another: not before the preferences are there, not two at once, not after a refusal', async () => {
  // The delay makes both stars arrive before the preferences are loaded.
  hub.faults.on('GET /me/preferences', { delay: 30 });
  const { result } = renderHook(useFavouriteModels, { wrapper });
  act(() => result.current.onStar('claude:sonnet'));
  act(() => result.current.onStar('gemini:pro'));
  // Opus and Haiku were already starred on the hub. A list worked out before loading would
  // overwrite them.
  const all = ['claude:opus', 'claude:haiku', 'claude:sonnet', 'gemini:pro'];
  await waitFor(() => expect([onHub(), result.current.favourites]).toEqual([all, all]));

  // The delay leaves time to see the star disappear before the refusal brings it back.
  hub.faults.on('PATCH /me/preferences', { delay: 200, status: 500 });
  act(() => result.current.onStar('claude:opus'));
  await waitFor(() => expect(result.current.favourites).toEqual(all.slice(1)));
  await waitFor(() => expect(result.current.favourites).toEqual(all));

  // The hub takes the star, and nobody hears of that.
  hub.faults.on('PATCH /me/preferences', { lose: 'answer' });
  act(() => result.current.onStar('claude:opus'));
  await waitFor(() => expect(toasts()).toHaveLength(2));
  // Undoing the change is not enough here: the hub kept it, so the phone must end up with the
  // hub's list.
  await waitFor(() => expect(result.current.favourites).toEqual(onHub()));
  expect(onHub()).toEqual(all.slice(1));
});
