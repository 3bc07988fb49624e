// The computers that run the sessions: people's own, shared ones and the company's servers.
import type { Machine, MachineAgent, ModelOption } from '@/core/hub/machine';

import type { CompanySeed } from '../seed';
import { LANTERN, TIDEWATER } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * Describes the sample machines of two companies, with the agents installed on them and the
 * accounts signed in there. The entries are put together from shared pieces: a base for online or
 * offline, ready-made agents and a common login, each spread first so that the fields written
 * after it win. An owner is given by id only, in place of the owner's name and the "mine" flag of
 * the full machine type. sampleMachines picks the list by company id and works out the times of
 * last contact on each call.
 */
export interface OwnedMachine extends Omit<Machine, 'mine' | 'owner_name'> {
  /** Missing for the company's own. */
  ownerId?: string;
}

/**
 * Ordered from least to most, and the order matters: the Codex models cut their lists from the
 * front, so four entries end at xhigh and three at high. A new level at the start would shift
 * both.
 */
const EFFORTS = ['low', 'medium', 'high', 'xhigh', 'max'];

/**
 * Exactly one model is marked as the default, and each defaultEffort is one of the model's own
 * efforts. Keep both true when adding a model.
 */
const claudeModels: ModelOption[] = [
  {
    value: 'opus',
    model: 'claude-opus-5-5',
    label: 'Opus 5.5',
    description: 'For complex work and everyday tasks',
    efforts: EFFORTS,
    default: true,
    defaultEffort: 'medium',
  },
  {
    value: 'sonnet',
    model: 'claude-sonnet-5-5',
    label: 'Sonnet 5.5',
    description: 'Most efficient for simpler tasks',
    efforts: EFFORTS,
    defaultEffort: 'high',
  },
  {
    value: 'haiku',
    model: 'claude-haiku-5-5',
    label: 'Haiku 5.5',
    description: 'Fastest for quick answers',
    efforts: EFFORTS,
    defaultEffort: 'medium',
  },
];

/** The first one stands for the model that is set in Codex itself. */
const codexModels: ModelOption[] = [
  { value: '', model: 'codex-large', label: 'Default' },
  { value: 'codex-large', model: 'codex-large', label: 'Codex Large', efforts: EFFORTS.slice(0, 4) },
  { value: 'codex-small', model: 'codex-small', label: 'Codex Small', efforts: EFFORTS.slice(0, 3) },
];

const ready = { installed: true, signed_in: true };
/**
 * This object is shared by the machines that list it, so a variant has to be a copy, as signedOut
 * makes it.
 */
const claude: MachineAgent = { provider: 'claude', ...ready, steers: true, models: claudeModels };
const codex: MachineAgent = { provider: 'codex', ...ready, steers: true, models: codexModels };
/**
 * Has neither models nor steers, so code that reads an agent must cope without them.
 */
const gemini: MachineAgent = { provider: 'gemini', ...ready };
/**
 * The override has to stand after the spread; the other way round, the agent's own true would win.
 */
const signedOut = (agent: MachineAgent): MachineAgent => ({ ...agent, signed_in: false });

/**
 * It says default: true, so a second Claude account on the same machine must set default to false,
 * as the private and trial ones do. That leaves one default for each provider.
 */
const login = { provider: 'claude', default: true, signed_in: true };

export function sampleMachines(company: CompanySeed): { machines: OwnedMachine[] } {
  // Zero minutes ago, so the machine was seen just now. Single machines replace parts of this: the
  // laptop adds 'device' to live, and release-win has an older version.
  const online = { online: true, last_seen_at: ago(company, 0), live: ['terminal', 'files'], version: '2.14.1' };
  // Has no last_seen_at and no version, so each offline machine states its own. The calibration
  // rig leaves last_seen_at out, which is how a machine that never reported looks.
  const offline = { online: false, latency_ms: 0, live: [] };

  if (company.id === LANTERN) {
    return {
      machines: [
        {
          ...online,
          id: 'm-lantern',
          name: 'Lantern studio',
          os: 'darwin',
          ownerId: 'p-jonas',
          company_owned: false,
          latency_ms: 31,
          agents: [claude],
          accounts: [{ ...login, id: '.claude', label: '', plan: 'pro' }],
        },
      ],
    };
  }
  // Other companies have no machines. From here on the company is Tidewater.
  if (company.id !== TIDEWATER) return { machines: [] };
  return {
    machines: [
      {
        ...online,
        id: 'm-mara-laptop',
        name: 'Mara’s MacBook Pro',
        os: 'darwin',
        ownerId: 'p-mara',
        company_owned: false,
        latency_ms: 18,
        live: ['terminal', 'files', 'device'],
        agents: [
          claude,
          codex,
          signedOut(gemini),
          { ...signedOut(gemini), provider: 'antigravity', prepare: 'sign_in' },
        ],
        accounts: [
          { ...login, id: '.claude', label: 'Work', plan: 'max' },
          { ...login, id: '.claude-private', label: 'Private', default: false, plan: 'pro' },
          { ...login, id: '.claude-trial', label: '', default: false, signed_in: false },
          { id: '.codex', provider: 'codex', label: '', default: true, signed_in: true, plan: 'team' },
        ],
      },
      {
        ...offline,
        id: 'm-mara-desk',
        name: 'workshop-desk',
        os: 'linux',
        ownerId: 'p-mara',
        company_owned: false,
        last_seen_at: ago(company, 15 * HOUR),
        version: '2.13.0',
        agents: [claude],
        accounts: [{ ...login, id: '.claude', label: 'Work', plan: 'max' }],
      },
      {
        ...online,
        id: 'm-jonas',
        name: 'Jonas’s ThinkPad',
        os: 'linux',
        ownerId: 'p-jonas',
        company_owned: false,
        latency_ms: 44,
        access: { modes: ['ask', 'plan'] },
        agents: [claude, codex],
        accounts: [
          { ...login, id: '.claude', label: '', plan: 'team' },
          { id: '.codex', provider: 'codex', label: '', default: true, signed_in: true },
        ],
      },
      {
        ...offline,
        id: 'm-ines',
        name: 'Inês’s Mac mini in the wet lab, under the wave tank',
        os: 'darwin',
        ownerId: 'p-ines',
        company_owned: false,
        last_seen_at: ago(company, 3 * DAY),
        version: '2.11.4',
        access: { modes: ['ask'] },
        agents: [claude],
        accounts: [{ ...login, id: '.claude', label: '', plan: 'pro' }],
      },
      {
        ...online,
        id: 'm-bench',
        name: 'bench-server',
        os: 'linux',
        company_owned: true,
        latency_ms: 6,
        agents: [claude, codex, gemini],
        accounts: [
          { ...login, id: '.claude', label: 'Tidewater', plan: 'enterprise' },
          { id: '.codex', provider: 'codex', label: 'Tidewater', default: true, signed_in: true, plan: 'enterprise' },
          { id: '.gemini', provider: 'gemini', label: '', default: true, signed_in: true },
        ],
      },
      {
        ...online,
        id: 'm-release',
        name: 'release-win',
        os: 'windows',
        company_owned: true,
        latency_ms: 61,
        version: '2.14.0',
        agents: [claude, { provider: 'codex', installed: false, signed_in: false, prepare: 'download' }],
        accounts: [{ ...login, id: '.claude', label: 'Tidewater', plan: 'enterprise' }],
      },
      {
        // This one was paired and never started.
        ...offline,
        id: 'm-calibration',
        name: 'calibration-rig',
        os: 'linux',
        company_owned: true,
        version: '2.14.1',
        agents: [],
        accounts: [],
      },
    ],
  };
}
