import type { KeyProps } from '@/ui/components/keys/key';
import { Key } from '@/ui/components/keys/key';

/** The key at the top of a form, which saves or sends it. */
export const FormKey = (key: KeyProps) => <Key kind="primary" size="sm" {...key} />;
