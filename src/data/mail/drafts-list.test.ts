import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { useCreateDraft, useUpdateDraft } from './changes';
import { mailDraftsQuery } from './queries';

const phone = testPhone();
const { change } = testScreen(phone);

test('a draft that is begun and saved while the list is out of sight is in it afterwards', async () => {
  const subjects = async () => (await phone.client.fetchQuery(mailDraftsQuery)).map(({ subject }) => subject);
  const before = await subjects();
  const { answer: draft } = await change(useCreateDraft, { kind: 'new', mailbox_id: 'box-mara' });
  await change(useUpdateDraft, { id: draft!.id, body: { ...draft!, subject: 'Tides' } });
  await expect(subjects()).resolves.toEqual(['Tides', ...before]);
});
