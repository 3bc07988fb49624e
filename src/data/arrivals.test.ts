import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { meQuery } from '@/core/hub/people/queries';

import { useCreateMessage } from './chat/changes';
import { messagesQuery, repliesQuery } from './chat/queries';
import { useCreateComment, useCreateIssue } from './issues/changes';
import { commentsQuery, issuesQuery } from './issues/queries';

const phone = testPhone();
const { show, change } = testScreen(phone);
const company = phone.hub.companies[0]!;

const CHAT = 'c-group';
const ROOT = 'c-group-4';
const ISSUE = 'issue-harb-3';

beforeAll(async () => {
  await phone.client.fetchInfiniteQuery(messagesQuery(CHAT));
  await show(meQuery, repliesQuery(CHAT, ROOT), commentsQuery(ISSUE), issuesQuery('harbour', {}));
});

test.each([
  ['message', company.messages, (fault?: Fault) => change(() => useCreateMessage(CHAT), { body: 'Soup?' }, fault)],
  [
    'reply',
    company.messages,
    (fault?: Fault) => change(() => useCreateMessage(CHAT), { body: 'Yes', thread_root_id: ROOT }, fault),
  ],
  ['comment', company.comments, (fault?: Fault) => change(() => useCreateComment(ISSUE), 'Nice', fault)],
  ['issue', company.issues, (fault?: Fault) => change(() => useCreateIssue('harbour'), { title: 'Fog' }, fault)],
])(
  'a new %s whose answer alone is lost has not failed, and the same words after it are another',
  async (...[, there, send]) => {
    const before = there.length;
    const errorAfter = async (fault?: Fault) => [(await send(fault)).error, there.length - before];
    expect(await errorAfter({ lose: 'answer' })).toEqual([undefined, 1]);
    expect(await errorAfter()).toEqual([undefined, 2]);
    expect(await errorAfter({ lose: 'request' })).toEqual([expect.objectContaining({ status: 0 }), 2]);
  },
);
