// What people and agents say to each other: channels of the company and of projects, groups and direct messages.
import type { Channel, ChatMessage, MessageRef, Reaction } from '@/data/chat/records';

import type { CompanySeed } from '../seed';
import { LONG_REPLY } from './long-texts';
import type { Author } from './people';
import { agents, authorOf, LANTERN, people, TIDEWATER, userId } from './people';
import { ago, DAY, HOUR } from './times';

/**
 * A channel as the hub keeps it, the same for every reader. The unread count is left out because
 * it depends on who asks; readUntil and the times of the messages are what it can be worked out
 * from.
 */
export interface HubChannel extends Omit<Channel, 'unread'> {
  /** For each member, by user id, the time up to which they have read it. */
  readUntil: Record<string, string>;
  /** The sessions that its members may look into. */
  sharedSessions: string[];
}

/** A message without its cards, files and counts, which are added when somebody reads it. */
export interface HubMessage extends Omit<ChatMessage, 'files' | 'cards' | 'reply_count'> {
  /**
   * Ids only, and one file may hang on several messages: file-gauge is on two lines of general and
   * on one between mara and jonas. An empty array when the line has none.
   */
  file_ids: string[];
  refs: MessageRef[];
}

/**
 * A message in shorthand. The function say turns it into a HubMessage: authors become user ids,
 * minutes become times, and what is left out gets a default, so by, text and at are enough.
 */
interface Line {
  by: Author;
  /**
   * May be empty, as in the line of jonas that is only a file. Mentions are found in here too, by
   * an @ and the name as it stands in people or agents.
   */
  text: string;
  /** Minutes ago. */
  at: number;
  files?: string[];
  refs?: MessageRef[];
  /**
   * Each entry is an emoji and those who chose it: ['⚓', ['yuki']] ends as one reaction with the
   * user id of yuki in its list.
   */
  reactions?: [emoji: string, by: Author[]][];
  /**
   * Their minutes are counted back from now, not from the line they answer, so a reply needs a
   * smaller at than its root to come after it: 5 * DAY - 20 is twenty minutes later than 5 * DAY.
   */
  replies?: Line[];
  /**
   * Puts the time of the edit three minutes after the message, by the same author. With an at
   * under 3 that time would lie in the future.
   */
  edited?: boolean;
  /**
   * The message stays in the list with its id and time, but its body is emptied, so the text
   * written here never reaches a reader as the body.
   */
  deleted?: true;
  via?: string;
}

/**
 * A channel with its messages inside it. The three fields that sampleChannels works out by itself
 * are left out of the base type, so a sketch cannot set them.
 */
interface Sketch extends Omit<Channel, 'member_ids' | 'created_at' | 'unread'> {
  /**
   * Who belongs to it. The private channels, groups and direct messages below name their people;
   * the open ones don't, and their member_ids stay undefined.
   */
  people?: Author[];
  /** Minutes since Mara looked at it last; 0 unless told. */
  seen?: number;
  /**
   * In any order, since all messages are sorted by time at the end. The position still matters for
   * the id: the second line of c-general is c-general-2, so a line put in before it renames the
   * ones behind.
   */
  lines: Line[];
}

/**
 * Everybody whom a text can mention, with the id that goes into mention_ids. The ids of people
 * start with two characters that are cut off and replaced by the company: p-mara becomes mara
 * behind the company's id and a dash.
 */
const mentionable = [
  ...people.map(({ id, name }) => ({ id: `${TIDEWATER}-${id.slice(2)}`, name })),
  ...Object.values(agents),
];

/**
 * Takes the issue's key in small letters: issue('harb-15') points to issue-harb-15.
 */
const issue = (id: string): MessageRef => ({ kind: 'issue', id: `issue-${id}` });
/**
 * The kind matters beyond the link: sampleChannels picks refs of the kind session out of a
 * channel's lines to fill sharedSessions.
 */
const session = (number: number): MessageRef => ({ kind: 'session', id: `t-${TIDEWATER}-${number}` });

/** What the keeper reports day and night, enough for several pages. */
const levels: Line[] = Array.from({ length: 136 }, (_, n) => {
  // The five places take turns, so n = 7 is Sète, the same as n = 2.
  const place = ['Cork', 'Den Helder', 'Sète', 'Kiel', 'Leith'][n % 5];
  // Runs from 3.10 to 3.99 without chance, so every start shows the same levels. For n = 3, 111 %
  // 90 leaves 21, which gives 3.31. As 37 and 90 share no factor, a level comes back only after 90
  // steps.
  const level = (3.1 + ((n * 37) % 90) / 100).toFixed(2);
  // Every ninth entry, from n = 4 on, is an all-clear without a level; n = 4 is Leith and n = 13
  // is Kiel.
  const text = n % 9 === 4 ? `${place} is back to normal.` : `High water in **${place}**: ${level} m`;
  // One report every 71 minutes, the newest first: n = 0 is 25 minutes old and n = 135 is 9,610
  // minutes, between six and seven days. The id c-levels-1 therefore belongs to the newest report.
  return { by: 'keeper', text, at: 25 + n * 71 };
});

/**
 * The cases that a reader of channels has to cope with: no lines at all (c-relay), a group without
 * a name (c-lunch), a very long name (c-board), a deleted line and one without text (c-jonas), and
 * many pages (c-levels). Seen is set where something should be unread: in general it is two hours,
 * so the lines from 90 and 35 minutes ago are new to Mara.
 */
const sketches: Sketch[] = [
  {
    id: 'c-general',
    kind: 'open',
    name: 'general',
    seen: 2 * HOUR,
    lines: [
      {
        by: 'leon',
        text: 'The auditor comes on the 12th. Please **do not** tidy the test bench before, he wants to see it as it is.',
        at: 6 * DAY,
        reactions: [['😅', ['ines', 'tom', 'yuki']]],
      },
      {
        by: 'tom',
        text: 'Cake in the kitchen. It is shaped like a buoy, more or less.',
        at: 5 * DAY,
        files: ['file-gauge'],
        reactions: [
          ['🎂', ['mara', 'jonas', 'ines', 'priya', 'leon']],
          ['⚓', ['yuki']],
        ],
        replies: [
          { by: 'yuki', text: 'It floats, I have tried.', at: 5 * DAY - 20 },
          { by: 'jonas', text: 'Nobody eats the gauge, please.', at: 5 * DAY - 31 },
        ],
      },
      { by: 'priya', text: 'Who has the key to the wet lab?', at: 2 * DAY },
      { by: 'ines', text: 'On my desk, under the seal (the animal, not the gasket).', at: 2 * DAY - 3 },
      { by: 'priya', text: 'Found it', at: 2 * DAY - 4 },
      { by: 'priya', text: 'Thank you!', at: 2 * DAY - 5 },
      {
        by: 'quill',
        text: 'Release notes for **4.2** are ready to read:\n\n- The tide chart moves with the water instead of jumping.\n- Gauges keep their last samples when the power goes.\n- Alarms leave within a second.\n\nTell me by Thursday what is wrong with them.',
        at: DAY,
        reactions: [['👍', ['mara', 'jonas']]],
      },
      { by: 'jonas', text: 'The office in Brest has no water today. The other kind of water.', at: 90 },
      {
        by: 'sade',
        text: '@Mara Lindqvist the new gaskets are here, 40 of them are blue. Is that on purpose?',
        at: 35,
        files: ['file-gauge'],
      },
    ],
  },
  { id: 'c-levels', kind: 'open', name: 'water-levels', seen: 9 * HOUR, lines: levels },
  {
    id: 'c-board',
    kind: 'private',
    name: 'a channel whose name is as long as names may be ok',
    people: ['mara', 'jonas', 'leon'],
    lines: [{ by: 'leon', text: 'Numbers for the quarter come tomorrow.', at: 3 * DAY }],
  },
  {
    id: 'c-harbour',
    kind: 'open',
    name: 'harbour',
    project_id: 'harbour',
    seen: 4 * HOUR,
    lines: [
      {
        by: 'ines',
        text: 'Cork got its alarm four minutes late again. I have the readings here.',
        at: 3 * DAY,
        files: ['file-readings', 'file-quay', 'file-flood', 'file-tides'],
        refs: [issue('harb-15')],
      },
      {
        by: 'scout',
        text: 'Most alarms wait for the next batch, which runs every five minutes. Details are in the issue.',
        at: 3 * DAY - 30,
        refs: [issue('harb-15')],
      },
      {
        by: 'mara',
        text: 'I let an agent build the alarm for fast rising water. You can watch.',
        at: 5 * HOUR,
        refs: [session(1)],
        replies: [
          { by: 'yuki', text: 'It asks you something, by the way.', at: 4 * HOUR + 40 },
          { by: 'mara', text: 'Oh. Thanks!', at: 4 * HOUR + 30, reactions: [['🙈', ['yuki']]] },
          {
            by: 'yuki',
            text: '```go\nif rise > rule.Rise {\n\ts.ring(rule, reading)\n}\n```\nLike this?',
            at: 4 * HOUR + 20,
          },
          { by: 'jonas', text: 'Looks right to me.', at: 3 * HOUR },
        ],
      },
      {
        by: 'claude',
        text: 'Station pages come from the nearest harbour now. The pull request is open: #HARB!12',
        at: 3 * HOUR + 10,
        refs: [{ kind: 'pull', id: 'orvane-pull-harbour-12' }],
      },
      { by: 'tom', text: 'Deployed to staging', at: 2 * HOUR, via: 'Deploy bot' },
      {
        by: 'jonas',
        text: '@Mara Lindqvist can you look at HARB-18 before lunch? Two harbours share one alarm, and one of them is 1,900 km from the sea.',
        at: 38,
        refs: [issue('harb-18')],
      },
    ],
  },
  {
    id: 'c-alarms',
    kind: 'private',
    name: 'alarm-duty',
    project_id: 'harbour',
    people: ['mara', 'jonas', 'ines', 'keeper'],
    lines: [
      { by: 'keeper', text: 'Good night. Nothing is above its threshold.', at: 10 * HOUR },
      { by: 'ines', text: 'I have the phone until Friday.', at: 8 * HOUR, reactions: [['🙏', ['mara']]] },
    ],
  },
  {
    id: 'c-gauge',
    kind: 'open',
    name: 'gauge',
    project_id: 'gauge',
    lines: [
      {
        by: 'yuki',
        text: 'Version 4.2 rc1 is on the bench gauges. Battery after one night: **98 %**.',
        at: DAY + 2 * HOUR,
        reactions: [
          ['🔋', ['mara', 'ines']],
          ['🎉', ['jonas']],
        ],
      },
      { by: 'mara', text: LONG_REPLY, at: 20 * HOUR, edited: true },
      { by: 'ines', text: '@Quill is the longer battery life in the manual yet?', at: 19 * HOUR },
    ],
  },
  { id: 'c-relay', kind: 'open', name: 'relay', project_id: 'relay', lines: [] },
  {
    id: 'c-parts',
    kind: 'open',
    name: 'parts',
    project_id: 'parts',
    lines: [{ by: 'tom', text: 'Gaskets arrive in May.', at: 12 * DAY }],
  },
  {
    id: 'c-payroll',
    kind: 'open',
    name: 'payroll',
    project_id: 'payroll',
    lines: [{ by: 'leon', text: 'Nobody else reads this.', at: 4 * DAY }],
  },
  {
    id: 'c-group',
    kind: 'group',
    name: 'Spring tides',
    people: ['mara', 'ines', 'yuki', 'jonas'],
    seen: 3 * HOUR,
    lines: [
      { by: 'ines', text: 'Equinox is in 18 days. Who comes to Cork?', at: 2 * DAY },
      { by: 'yuki', text: 'Me', at: 2 * DAY - 1 },
      { by: 'mara', text: 'Me too. I book the ferry.', at: 2 * DAY - 9 },
      { by: 'ines', text: 'Bring boots.', at: 50, reactions: [['🥾', ['yuki']]] },
      { by: 'yuki', text: 'And a second pair. You know why.', at: 47 },
    ],
  },
  {
    id: 'c-lunch',
    kind: 'group',
    people: ['mara', 'tom', 'priya'],
    lines: [{ by: 'tom', text: 'Soup?', at: 7 * HOUR }],
  },
  {
    id: 'c-jonas',
    kind: 'dm',
    people: ['mara', 'jonas'],
    seen: HOUR,
    lines: [
      { by: 'mara', text: 'Did you see the watchdog resets?', at: 9 * DAY, refs: [issue('gauge-3')] },
      { by: 'jonas', text: 'Yes. The modem.', at: 9 * DAY - 2 },
      { by: 'jonas', text: '', at: 9 * DAY - 3, files: ['file-gauge'] },
      { by: 'mara', text: 'I did not want to send this', at: 9 * DAY - 5, deleted: true },
      { by: 'mara', text: 'It is always the modem.', at: 9 * DAY - 6, reactions: [['💯', ['jonas']]] },
      { by: 'jonas', text: 'Can you approve my session on the release machine? It waits for you.', at: 21 },
    ],
  },
  {
    id: 'c-ines',
    kind: 'dm',
    people: ['mara', 'ines'],
    lines: [{ by: 'mara', text: 'See you at the quay, https://maps.example/cork/quay-3', at: 11 * DAY }],
  },
  {
    id: 'c-sade',
    kind: 'dm',
    people: ['sade', 'mara'],
    lines: [{ by: 'sade', text: 'Hello! I am new here.', at: 15 * DAY }],
  },
  {
    id: 'c-scout',
    kind: 'dm',
    people: ['mara', 'scout'],
    lines: [
      { by: 'mara', text: 'Which issues have waited longest?', at: 30 * HOUR },
      {
        by: 'scout',
        text: '1. **MID26-1** for 35 days\n2. **HARB-6** for 21 days\n3. **HARB-8** for 15 days\n\nThe first one has nobody. Shall I ask Priya?',
        at: 30 * HOUR - 1,
        refs: [issue('mid26-1')],
      },
    ],
  },
];

/**
 * The only channel of the company with the id LANTERN, to show a chat in which nobody has said
 * anything.
 */
const empty: Sketch = { id: 'c-lantern', kind: 'open', name: 'general', lines: [] };

interface ChannelData {
  channels: HubChannel[];
  /** The oldest first. */
  messages: HubMessage[];
}

/**
 * Builds everything anew on each call, with times counted back through ago for the given company.
 * Every channel is pushed first, then its lines go through say, and the messages of all channels
 * end in one list.
 */
export function sampleChannels(company: CompanySeed): ChannelData {
  const channels: HubChannel[] = [];
  const messages: HubMessage[] = [];

  // Adds one line to messages and then calls itself for the replies. The caller makes the id,
  // because it knows the position; thread_root_id stays undefined for a line that stands in the
  // channel itself.
  function say(line: Line, channel_id: string, id: string, thread_root_id?: string) {
    const created_at = ago(company, line.at);
    // The name is tested before the search because an empty one would make a bare @ in the text
    // count as a mention. Spreading line.edited adds nothing when it is undefined, so messages
    // that were not edited have no edited_at or edited_by at all.
    messages.push({
      id,
      channel_id,
      thread_root_id,
      ...authorOf(line.by),
      via: line.via,
      body: line.deleted ? '' : line.text,
      created_at,
      ...(line.edited && { edited_at: ago(company, line.at - 3), edited_by: userId(line.by) }),
      deleted: line.deleted ?? false,
      mention_ids: mentionable.flatMap(({ id, name }) => (name && line.text.includes(`@${name}`) ? [id] : [])),
      reactions: line.reactions?.map(([emoji, by]): Reaction => ({ emoji, user_ids: by.map(userId) })),
      file_ids: line.files ?? [],
      refs: line.refs ?? [],
    });
    // A reply's id continues that of its root, counted from 1: the answers to c-general-2 are
    // c-general-2-1 and c-general-2-2, and both carry c-general-2 as thread_root_id.
    line.replies?.forEach((reply, at) => say(reply, channel_id, `${id}-${at + 1}`, id));
  }

  // Takes people, seen and lines out of the sketch, so that the rest holds just fields of a
  // channel and can be spread as it is. A company other than LANTERN gets the full set.
  for (const { people: names, seen = 0, lines, ...channel } of company.id === LANTERN ? [empty] : sketches) {
    // The creation 200 days ago lies before every line, the oldest of which is 15 days old. Only
    // mara gets a read time; with seen left at 0 it is now, so nothing is unread for her. Shared
    // sessions come from the channel's own lines and not from replies: harbour shares session 1
    // through the line that invites others to watch.
    channels.push({
      ...channel,
      member_ids: names?.map(userId),
      created_at: ago(company, 200 * DAY),
      readUntil: { [userId('mara')]: ago(company, seen) },
      sharedSessions: lines.flatMap(({ refs = [] }) =>
        refs.filter(({ kind }) => kind === 'session').map(({ id }) => id),
      ),
    });
    lines.forEach((line, at) => say(line, channel.id, `${channel.id}-${at + 1}`));
  }
  // Needed because replies were pushed right behind their root and the levels run from new to old.
  // Comparing as text works as long as ago writes times whose alphabetical order is their order in
  // time. Messages of the same time keep the order in which they were pushed.
  return { channels, messages: messages.sort((a, b) => a.created_at.localeCompare(b.created_at)) };
}
