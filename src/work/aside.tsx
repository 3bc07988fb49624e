import { Txt } from '@/ui/components/txt';

/** A faint line, which says that there is nothing here or how something works. */
export const Aside = ({ children }: { children: string }) => (
  <Txt variant="small" tone="faint">
    {children}
  </Txt>
);
