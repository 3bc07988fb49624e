// Reading an answer by its type, beside parsing its JSON.
import { readAnswer } from '@/core/hub/client/answer-shape';

import { createHub } from '../local-hub/create-hub';
import { compare } from './measure';

function run() {
  const { threads, issues, logs } = createHub({ sessions: 500 }).companies[0]!;
  // On a tie the earlier session stays, because only a larger last_seq takes its place.
  const longest = threads.reduce((a, b) => (b.last_seq > a.last_seq ? b : a));
  const answers = {
    'GET /threads': { threads },
    'GET /threads/{id}/events': { events: logs.get(longest.id).slice(-200), has_more: true },
    'GET /projects/{id}/issues': { issues },
  };
  const rows = Object.entries(answers).map(([call, answer]) => {
    // The answer goes through JSON once, so that reading is timed on plain parsed data while
    // parsing starts from the text. Every timed call of reading gets the same parsed object.
    const text = JSON.stringify(answer);
    const parsed: unknown = JSON.parse(text);
    return [call, { reading: () => readAnswer(call, parsed), parsing: () => JSON.parse(text) }];
  });
  compare(Object.fromEntries(rows));
}

export default { name: "Reading the hub's answers", run };
