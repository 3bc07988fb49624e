import type { AgentEntry } from '@/data/sessions/agents/entries';
import { ranSeconds } from '@/data/sessions/agents/entries';
import { dotted } from '@/lib/dotted';
import { shortDuration } from '@/lib/duration-words';
import { useNow } from '@/ui/hooks/use-now';
import { useFocused } from '@/ui/hooks/use-on-screen';

/** How long an agent has run, between other facts. Its clock draws only these words again. */
export function RunTime({ entry, before, after }: { entry: AgentEntry; before: string; after: string }) {
  const now = useNow(1000, useFocused() && !entry.endedAt);
  return dotted(before, shortDuration(ranSeconds(entry, now)), after);
}
