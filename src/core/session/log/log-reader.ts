/*
 * Turns the events of a log into the items shown for it, in a single pass. The constructor scans
 * the whole log first for steers and rewinds; after that `add` has to be called once for each
 * event, in log order, because reasoning times, open questions and progress steps depend on what
 * came before. `add` drops hidden events, lets `read` pick the handler for the kind, and then
 * settles what the event ends: open questions and running helpers. The maps keep the slot that
 * `ItemList.add` returned under an id from the data, so that a later event with that id changes
 * the item where it stands. What a helper wrote goes into its `HelperRun`, which takes items as
 * the main list does.
 */
import { isAsk } from '@/core/session/asks/agent-questions';
import { deviceMovedOf } from '@/core/session/asks/device-move';
import { pullActionCard } from '@/core/session/asks/pull-action-card';
import { secretsConsentOf } from '@/core/session/asks/secrets-consent';
import { sessionMoveCardOf } from '@/core/session/asks/session-move';
import { TOOL } from '@/core/session/tools/tool-summary';
import { numberOf, recordOf, textOf, textsOf } from '@/lib/wire-data';

import type { Slot } from './item-list';
import { HelperRun, ItemList } from './item-list';
import type { LogEvent, SteerState } from './log-event';
import { isHidden, KIND, parentOf, steerId, TASK_STATUS } from './log-event';
import type {
  Helper,
  PermissionItem,
  PullActionItem,
  SecretItem,
  SecretsConsentItem,
  SessionMoveItem,
  SkillDraftItem,
  ToolItem,
} from './log-item';
import { messageItem } from './message-item';
import { plainItem } from './plain-items';
import type { RewindRanges } from './rewinds';
import { rewoundSeqs } from './rewinds';
import { endsTurn, steerStates, waiting } from './steers';
import { TodoTracker } from './todo-tracker';
import { TurnTally } from './turn-tally';

/**
 * The end of a turn is not in this set, so a helper may go on running after the turn that started
 * it is done.
 */
const STOPS_HELPERS = new Set<string>([KIND.exited, KIND.interrupted]);

/**
 * `task` looks up the status from the data here, so a word that is not known never gets into a
 * helper.
 */
const STATUSES = Object.values(TASK_STATUS);
/** Why a turn failed, in a word for programs. */
const CODE_WORD = /^[a-z0-9_]+$/;
const SECRET_STATES: SecretItem['state'][] = ['open', 'given', 'declined'];

/**
 * Reads the events of a log one after the other: each makes an item, changes an earlier one, or does nothing. It gets
 * the whole log first, because later events decide what became of steers and what rewinds took away.
 */
export class LogReader {
  readonly items = new ItemList();
  /** A steer is shown as waiting, so that the agent's next stop changes its item. */
  steerWaits = false;

  private readonly steers: Map<string, SteerState>;
  private readonly rewinds: RewindRanges;
  /** Only the newest rewind can be undone, and only until it was. */
  private readonly newestRewind: number | undefined;

  /**
   * Started by a message that is not a steer, fed by tool calls, and ended by a turn that went
   * well.
   */
  private readonly tally = new TurnTally();
  private readonly todos = new TodoTracker();
  /**
   * The time of the last event that was not hidden. It is empty before the first one, which makes
   * the difference in `reasoning` NaN, and then no seconds are given.
   */
  private previousAt = '';

  /** The tool calls, and below the runs of helpers, by tool id. */
  private readonly tools = new Map<string, Slot<ToolItem>>();
  private readonly runs = new Map<string, HelperRun>();
  /**
   * Questions that still wait for an answer. An answer takes its question out, and the end of the
   * turn takes out the rest as lapsed.
   */
  private openQuestions: Slot<PermissionItem>[] = [];
  /**
   * In this map and those for consents, pull actions and session moves, the first event with an id
   * makes the item and later ones change it. Skill drafts differ: each event makes a new item.
   */
  private readonly secrets = new Map<string, Slot<SecretItem>>();
  private readonly skillDrafts = new Map<string, Slot<SkillDraftItem>>();
  private readonly consents = new Map<string, Slot<SecretsConsentItem>>();
  private readonly pullActions = new Map<string, Slot<PullActionItem>>();
  private readonly sessionMoves = new Map<string, Slot<SessionMoveItem>>();

  constructor(log: LogEvent[]) {
    this.steers = steerStates(log);
    this.rewinds = rewoundSeqs(log);
    // An undo counts here too. With a rewind at seq 5 and its undo at seq 8 this is 8, which no
    // rewind item has as its seq, so none of them offers an undo. With a second rewind at 9 it is
    // 9, and that one can be undone.
    this.newestRewind = log.findLast(({ kind }) => kind === KIND.rewound || kind === KIND.rewindUndone)?.seq;
  }

  add(event: LogEvent) {
    if (isHidden(event) || this.rewinds.hidden(event.seq)) return;
    this.todos.add(event);
    this.read(event);
    // This has to come after `read`. Set before it, `reasoning` would compare the event's time
    // with itself and never find any seconds.
    this.previousAt = event.at;
    if (endsTurn(event)) {
      // After this a late answer finds no open question with its id and changes nothing, so a
      // lapsed question stays lapsed.
      for (const question of this.openQuestions) question.change({ lapsed: true });
      this.openQuestions = [];
    }
    if (STOPS_HELPERS.has(event.kind)) {
      for (const run of this.runs.values()) {
        // Helpers that have already ended keep their own status and end time.
        if (run.helper.status === TASK_STATUS.running) run.change({ status: TASK_STATUS.stopped, endedAt: event.at });
      }
    }
  }

  private read(event: LogEvent): void {
    switch (event.kind) {
      case KIND.message:
        return this.message(event);
      case KIND.text:
        return this.text(event);
      case KIND.reasoning:
        return this.reasoning(event);
      case KIND.toolCall:
        return this.toolCall(event);
      case KIND.toolResult:
        return this.toolResult(event);
      case KIND.task:
        return this.task(event);
      case KIND.permission:
        return this.permission(event);
      case KIND.answer:
        return this.answer(event);
      case KIND.turnDone:
        return this.turnDone(event);
      case KIND.rewound:
        return this.rewound(event);
      case KIND.secretRequest:
        return this.secretRequest(event);
      case KIND.skillDraft:
        return this.skillDraft(event);
      case KIND.secretsConsent:
        return this.secretsConsent(event);
      case KIND.pullAction:
        return this.pullAction(event);
      case KIND.sessionMove:
        return this.sessionMove(event);
      case KIND.progress:
        return this.progress(event);
      // Kinds without a case end up here, unknown ones too. `plainItem` gives undefined for those
      // that show nothing, and then no item is added.
      default: {
        const item = plainItem(event);
        if (item) this.items.add(item);
      }
    }
  }

  private message(event: LogEvent) {
    const id = steerId(event);
    // A message with a steer id that the scan has no state for counts as waiting. One without a
    // steer id is an ordinary message.
    const steer = id ? (this.steers.get(id) ?? waiting(event)) : undefined;
    if (steer?.state === 'waiting') this.steerWaits = true;
    // A steer belongs to the turn that is already running, so it must not start the tally anew.
    if (!steer) this.tally.start(event.at);
    this.items.add(messageItem(event, steer));
  }

  private text(event: LogEvent) {
    this.place(event).add({ type: 'text', key: keyOf(event), text: textOf(event.data.text) });
  }

  private reasoning(event: LogEvent) {
    // The time spent reasoning is taken as the gap to the event before. From 10:00:00 to
    // 10:00:04.6 gives 5 seconds; a gap of 0.3 seconds rounds to 0 and is left out, as is a time
    // that can't be parsed.
    const seconds = Math.round((Date.parse(event.at) - Date.parse(this.previousAt)) / 1000);
    const text = textOf(event.data.text);
    this.place(event).add({ type: 'reasoning', key: keyOf(event), text, ...(seconds > 0 && { seconds }) });
  }

  /** Where the event's item goes: the run of the helper that wrote it, or the log itself. */
  private place(event: LogEvent): ItemList {
    const toolId = parentOf(event);
    // A call that names itself as its parent belongs to no run.
    if (!toolId || toolId === event.data.tool_id) return this.items;
    // Items of a helper may come before its call, or without one, so the run is made on the spot
    // if need be.
    const run = this.runs.get(toolId) ?? this.unknownRun(toolId, event.at);
    const model = textOf(event.data.model);
    // The first model named stays; later events of the run don't replace it.
    if (model && !run.helper.model) run.change({ model });
    return run;
  }

  /** The run of a helper whose call is not in the log, or not yet. An item without a call stands in for the call. */
  private unknownRun(toolId: string, startedAt: string): HelperRun {
    // The description is empty for now. If the call does come, `toolCall` finds this run by its id
    // and fills in description and prompt.
    const run = this.startRun('', startedAt, toolId);
    const item = this.items.add<ToolItem>({ type: 'tool', key: `helper-${toolId}`, tool: TOOL.agent, input: {} }, run);
    // If the call of another tool has started the run, that call keeps its own result.
    if (!this.tools.has(toolId)) this.tools.set(toolId, item);
    return run;
  }

  private startRun(description: string, startedAt: string, toolId: string): HelperRun {
    const run = new HelperRun(newHelper(description, startedAt, toolId));
    this.runs.set(toolId, run);
    return run;
  }

  private toolCall(event: LogEvent) {
    const tool = textOf(event.data.tool);
    // The question itself comes as a permission.
    if (isAsk(tool)) return;
    const toolId = textOf(event.data.tool_id);
    const input = recordOf(event.data.input);
    this.tally.tool(tool, input);

    let place = this.place(event);
    let run: HelperRun | undefined;
    if (tool === TOOL.task || tool === TOOL.agent) {
      const description = textOf(input.description);
      run = this.runs.get(toolId) ?? this.startRun(description, event.at, toolId);
      // This is done for a run that was there already as well, since `unknownRun` made it without
      // these words.
      run.change({ description, prompt: textOf(input.prompt) });
      // Calls that name each other as their parents would nest without end.
      if (place.liesIn(run)) place = this.items;
    }
    // Counts the calls placed directly in this run; a call inside a nested helper adds to that
    // helper's count.
    if (place instanceof HelperRun) place.change({ tools: place.helper.tools + 1 });
    // The slot is kept under the tool id because `toolResult` changes it and `permission` asks it
    // which list it lies in.
    this.tools.set(toolId, place.add({ type: 'tool', key: keyOf(event), tool, input, at: event.at }, run));
  }

  private toolResult({ data, seq }: LogEvent) {
    const output = textOf(data.output);
    // When the output was cut, the text here is shorter than the real output, so a size given in
    // the data goes before the length of the text.
    const size = typeof data.output_size === 'number' ? data.output_size : output.length;
    const result = { ok: data.ok === true, output, cut: data.output_cut === true, size, seq };
    // A result whose call is not known is dropped.
    this.tools.get(textOf(data.tool_id))?.change({ result });
  }

  private task(event: LogEvent) {
    const task = recordOf(event.data.task);
    const run = this.runs.get(textOf(task.tool_id));
    // A task event never starts a run; without one for its tool id it is ignored.
    if (!run) return;
    const { helper } = run;
    const status = STATUSES.find((word) => word === task.status) ?? TASK_STATUS.running;
    // An event that leaves out the task id doesn't erase the one known, and a helper that was once
    // in the background stays so.
    const change: Partial<Helper> = {
      status,
      taskId: textOf(task.id) || helper.taskId,
      background: helper.background || task.background === true,
    };
    if (status !== TASK_STATUS.running) {
      change.endedAt = event.at;
      change.summary = textOf(task.summary);
      // The helper's own count may include calls that are not in the log, and the log may hold
      // calls that it didn't report. With 3 seen and 5 reported this gives 5; with 3 seen and none
      // reported it stays 3.
      change.tools = Math.max(helper.tools, numberOf(task.tools));
      change.tokens = typeof task.tokens === 'number' ? task.tokens : helper.tokens;
    }
    run.change(change);
  }

  /** Questions stand in the log itself, also those of helpers: the person must see them. */
  private permission(event: LogEvent) {
    const { data } = event;
    const always = textOf(data.always);
    // The list that holds the asking call. If that is a helper's run, the question carries the
    // helper's description, since its place in the main list doesn't show who asks.
    const asking = this.tools.get(textOf(data.tool_id))?.list;
    const question = this.items.add<PermissionItem>({
      type: 'permission',
      key: keyOf(event),
      requestId: textOf(data.request_id),
      tool: textOf(data.tool),
      input: recordOf(data.input),
      text: textOf(data.text),
      lapsed: false,
      ...(always && { always }),
      ...(asking instanceof HelperRun && { helper: asking.helper.description }),
    });
    this.openQuestions.push(question);
  }

  /**
   * Entries of `answers` that are not strings are left out. All open questions with the request id
   * get the same answer.
   */
  private answer({ data }: LogEvent) {
    const answers = Object.entries(recordOf(data.answers)).filter(
      (entry): entry is [string, string] => typeof entry[1] === 'string',
    );
    const answer = {
      allow: data.allow === true,
      always: data.always === true,
      message: textOf(data.message),
      answers: Object.fromEntries(answers),
    };
    const answered = this.openQuestions.filter(({ item }) => item.requestId === data.request_id);
    for (const question of answered) question.change({ answer });
    // Answered questions must leave the open ones, or the end of the turn would mark them as
    // lapsed too.
    this.openQuestions = this.openQuestions.filter((question) => !answered.includes(question));
  }

  private turnDone(event: LogEvent) {
    const { at, data } = event;
    const key = keyOf(event);
    const text = textOf(data.text);
    if (data.ok === true) {
      if (data.more === true) return;
      if (this.todos.changed) this.items.add({ type: 'todos', key: `todos-${key}`, todos: this.todos.list() });
      // Reset here and not when a turn fails, so changes from a failed turn are still shown at the
      // next good end.
      this.todos.changed = false;
      this.items.add(this.tally.end(key, at, data));
    } else if (CODE_WORD.test(text)) {
      this.items.add({ type: 'notice', key, tone: 'quiet', text: 'The turn stopped.' });
    } else if (text) {
      this.items.add({ type: 'notice', key, tone: 'error', text });
    }
  }

  private rewound({ seq, data }: LogEvent) {
    const undone = this.rewinds.undone.has(seq);
    this.items.add({
      type: 'rewind',
      key: String(seq),
      seq,
      text: textOf(data.text),
      files: data.files === true,
      undone,
      canUndo: !undone && seq === this.newestRewind,
    });
  }

  private secretRequest(event: LogEvent) {
    const { data } = event;
    const requestId = textOf(data.request_id);
    const state = SECRET_STATES.find((word) => word === data.state) ?? 'open';
    const known = this.secrets.get(requestId);
    // Name, reason and place stay as they were first asked for; later events with the id just move
    // the state.
    if (known) return known.change({ state });
    const item: SecretItem = {
      type: 'secret',
      key: keyOf(event),
      requestId,
      ...textsOf(data, 'name', 'reason'),
      state,
    };
    this.secrets.set(requestId, this.items.add(item));
  }

  private skillDraft(event: LogEvent) {
    const { data } = event;
    const draftId = textOf(data.draft_id);
    // The item that showed this draft before is marked as overtaken, and the map then holds the
    // new one. Of three events with one id, the first two items end with `later` set.
    this.skillDrafts.get(draftId)?.change({ later: true });
    const item: SkillDraftItem = {
      type: 'skillDraft',
      key: keyOf(event),
      draftId,
      ...textsOf(data, 'name', 'description'),
      files: typeof data.files === 'number' ? data.files : 1,
      later: false,
    };
    this.skillDrafts.set(draftId, this.items.add(item));
  }

  private secretsConsent(event: LogEvent) {
    const consent = secretsConsentOf(event.data);
    const known = this.consents.get(consent.consentId);
    // Takes just the state from the new event, so the rest of the consent stays as the first event
    // gave it.
    if (known) return known.change({ consent: { ...known.item.consent, state: consent.state } });
    const item: SecretsConsentItem = { type: 'secretsConsent', key: keyOf(event), consent };
    this.consents.set(consent.consentId, this.items.add(item));
  }

  private pullAction(event: LogEvent) {
    const card = pullActionCard(event.data);
    const known = this.pullActions.get(card.actionId);
    // Here the whole card is replaced, while the item keeps its key and its place in the log.
    if (known) return known.change({ card });
    this.pullActions.set(card.actionId, this.items.add({ type: 'pullAction', key: keyOf(event), card }));
  }

  private sessionMove(event: LogEvent) {
    const card = sessionMoveCardOf(event.data);
    const known = this.sessionMoves.get(card.askId);
    if (known) return known.change({ card });
    this.sessionMoves.set(card.askId, this.items.add({ type: 'sessionMove', key: keyOf(event), card }));
  }

  /** Steps that follow each other share an item. */
  private progress(event: LogEvent) {
    const step = textOf(event.data.text);
    const move = deviceMovedOf(event.data);
    const { last } = this.items;
    // Only the very last item of the main list is extended, so anything shown in between starts a
    // new progress item. The key stays that of the first step, and a step without a move leaves an
    // earlier move in place.
    if (last?.item.type === 'progress') {
      last.change({ steps: [...last.item.steps, step], ...(move && { move }) });
    } else {
      this.items.add({ type: 'progress', key: keyOf(event), steps: [step], ...(move && { move }) });
    }
  }
}

const keyOf = (event: LogEvent) => String(event.seq);

/**
 * Starts out as running, with zero counts and an `items` array of its own. `task` or the end of
 * the session changes the status later.
 */
export const newHelper = (description: string, startedAt: string, toolId: string): Helper => ({
  toolId,
  description,
  prompt: '',
  items: [],
  model: '',
  status: TASK_STATUS.running,
  summary: '',
  tools: 0,
  tokens: 0,
  startedAt,
  background: false,
  taskId: '',
});
