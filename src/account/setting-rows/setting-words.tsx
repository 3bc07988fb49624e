import { Txt } from '@/ui/components/txt';

/** What a setting is called, and what it does. */
export const SettingWords = ({ label, hint }: { label: string; hint?: string }) => (
  <>
    <Txt>{label}</Txt>
    {!!hint && (
      <Txt variant="small" tone="faint">
        {hint}
      </Txt>
    )}
  </>
);
