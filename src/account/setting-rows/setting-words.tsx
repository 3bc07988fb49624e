/*
 * Stacks a setting's label over its fainter hint, leaving the layout to the parent.
 */
import { Line } from '@/ui/components/line';
import { Txt } from '@/ui/components/txt';

export const SettingWords = ({ label, hint }: { label: string; hint?: string }) => (
  <>
    <Txt>{label}</Txt>
    <Line variant="small" tone="faint" text={hint} />
  </>
);
