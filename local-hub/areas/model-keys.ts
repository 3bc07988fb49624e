/*
 * Lists the model keys a visitor can use, and remembers which one they picked for a service. Both
 * calls start from the same filtered keys, and a pick is stored under user and service together,
 * so a person has at most one per service.
 */
import type { MemberCalls, Visitor } from '../calls';
import { find, HubError, requireTexts } from '../hub-error';

/**
 * A key without an ownerId takes the visitor's own id as the default and so passes for everybody;
 * an owned key passes for its owner alone.
 */
const keysOf = ({ company, userId }: Visitor) => company.modelKeys.filter(({ ownerId = userId }) => ownerId === userId);

export const modelKeyCalls: MemberCalls = {
  'GET /model-keys': (visit) => ({
    keys: keysOf(visit).map(({ ownerId: _, ...key }) => ({
      ...key,
      chosen: visit.company.keyChoices.get(`${visit.userId}/${key.service}`) === key.id,
    })),
  }),

  'PUT /model-keys/choices': (visit) => {
    requireTexts(visit.body, 'service');
    const { service, key_id } = visit.body;
    const choice = `${visit.userId}/${service}`;
    // Leaving key_id out clears the choice. A null does not count as left out and goes on to the
    // lookup.
    if (key_id === undefined) return void visit.company.keyChoices.delete(choice);
    const key = find(keysOf(visit), (one) => one.id === key_id && one.service === service, 'key');
    if (!key.can_use) throw new HubError(403, 'not_allowed', 'You may not use this key.');
    visit.company.keyChoices.set(choice, key.id);
  },
};
