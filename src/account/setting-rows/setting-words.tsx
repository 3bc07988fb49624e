import { Txt } from '@/ui/components/txt';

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
