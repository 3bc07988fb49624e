import type { ToolSummary } from '@/core/session/tool-summary';
import { TOOL } from '@/core/session/tool-summary';

/** A command is too long for a title: it stands below. */
export function permissionTitle(tool: string, { ask, target, command }: ToolSummary): string {
  if (tool === TOOL.plan) return 'Go ahead with this plan?';
  return `Allow ${ask || tool}${target && command === undefined ? ` ${target}` : ''}?`;
}
