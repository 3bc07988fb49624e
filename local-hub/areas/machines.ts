/*
 * Lists the company's computers, removes them and makes short-lived pairing codes with the
 * commands that use them.
 */
import type { MemberCalls } from '../calls';
import { byId } from '../hub-error';

const CODE_LIFE_MS = 10 * 60_000;

export const machineCalls: MemberCalls = {
  'GET /machines': ({ hub, company, person }) => ({
    machines: company.machines.map(({ ownerId, ...machine }) => {
      const owner = hub.people.find(({ id }) => id === ownerId);
      const mine = owner === person;
      // The owner's name is added only for somebody else's computer. If the owner is not found,
      // mine is false and the name is missing, as spreading undefined or false adds nothing.
      return { ...machine, mine, ...(owner && !mine && { owner_name: owner.name }) };
    }),
  }),
  'DELETE /machines/{id}': ({ hub, company, path }) => {
    const machine = byId(company.machines, path.id, 'computer');
    company.machines.splice(company.machines.indexOf(machine), 1);
    hub.announce(company, { type: 'machine.updated', data: { id: machine.id } });
  },
  'POST /machines/pairing-codes': ({ hub, request }) => {
    const code = crypto.randomUUID().slice(0, 8).toUpperCase();
    // The origin comes from the request, so the command points to the address under which the
    // caller reached the hub.
    const pair = `curl -fsSL ${new URL(request.url).origin}/install.sh | sh -s -- --code ${code}`;
    return {
      code,
      expires_at: new Date(hub.now().getTime() + CODE_LIFE_MS).toISOString(),
      command: pair,
      server_command: `${pair} --server`,
    };
  },
};
