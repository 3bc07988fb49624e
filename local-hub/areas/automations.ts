/*
 * Serves the person's inbox of questions from automation runs and of digests. Both lists hold
 * items of several people, so each item is matched by its ownerId. Answering a question or reading
 * a digest takes the item off its list.
 */
import type { MemberCalls, MemberVisit } from '../calls';
import { find, HubError } from '../hub-error';

/** Takes a question or a report out of the person's inbox. */
function settle<Item extends { run_id: string; ownerId: string }>({ userId }: MemberVisit, list: Item[], run: string) {
  const item = find(list, ({ run_id, ownerId }) => run_id === run && ownerId === userId, 'run');
  list.splice(list.indexOf(item), 1);
  return item;
}

/**
 * Leaves ownerId out of what is sent.
 */
const mine = <Item extends { ownerId: string }>({ userId }: MemberVisit, list: Item[]) =>
  list.filter(({ ownerId }) => ownerId === userId).map(({ ownerId: _, ...item }) => item);

export const automationCalls: MemberCalls = {
  'GET /automation-questions': (visit) => ({ questions: mine(visit, visit.company.questions) }),

  'POST /automation-runs/{id}/answer': (visit) => {
    const { company, path, body } = visit;
    const asked = company.questions.find(({ run_id }) => run_id === path.id);
    // The step must match as well, so an answer meant for an earlier question of the same run is
    // refused. This comes before settle, and a refused answer leaves the question in the inbox.
    if (asked && (asked.step !== body.step || !asked.choices.includes(body.choice))) {
      throw new HubError(422, 'bad_answer', 'This is none of the answers.');
    }
    settle(visit, company.questions, path.id);
  },

  'GET /digests': (visit) => ({ inbox: mine(visit, visit.company.digests) }),

  'POST /digests/{run_id}/read': (visit) => void settle(visit, visit.company.digests, visit.path.run_id),
};
