/*
 * Reports the models on the visitor's own machines, and what the last update check found there.
 * Everything starts from the machines that belong to the person; the catalogue is then narrowed to
 * them. Checking and marking as seen both write to the company's records, which the next report
 * reads.
 */
import type { UpdateCheck } from '@/data/models/records';

import type { MemberCalls, MemberVisit } from '../calls';

type Asker = Pick<MemberVisit, 'company' | 'person' | 'userId'>;

/**
 * Machines belong to a person, by person.id, while the times of the checks are kept by userId. The
 * two ids are not interchangeable here.
 */
const ownMachines = ({ company, person }: Asker) => company.machines.filter(({ ownerId }) => ownerId === person.id);

const ownModels = (asker: Asker) =>
  asker.company.catalogue.filter(({ machine_id }) => ownMachines(asker).some(({ id }) => id === machine_id));

/**
 * Built anew from the current records at each call; only the time is stored. Before a first check
 * checked_at is undefined.
 */
const lastCheck = (asker: Asker): UpdateCheck => ({
  checked_at: asker.company.updateChecks[asker.userId],
  devices: ownMachines(asker).map(({ id, name }) => ({ id, name, outdated: asker.company.outdatedAgents[id] ?? [] })),
  new_models: ownModels(asker)
    .filter((model) => model.new)
    .map(({ machine_id, provider, value, label }) => ({ machine_id, provider, value, label })),
});

export const modelCalls: MemberCalls = {
  'GET /me/models': (visit) => ({ models: ownModels(visit) }),
  'POST /me/models/seen': (visit) => {
    // The flag sits on the catalogue record itself, so these models also drop out of new_models in
    // later checks.
    for (const model of ownModels(visit)) model.new = false;
  },
  'GET /me/updates': lastCheck,
  'POST /me/updates/check': (visit) => {
    // The time has to be stored first, because lastCheck reads it back for its answer.
    visit.company.updateChecks[visit.userId] = visit.hub.now().toISOString();
    return lastCheck(visit);
  },
};
