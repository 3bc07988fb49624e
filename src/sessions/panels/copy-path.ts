import { copyText } from '@/ui/components/copy-text';

export const copyPath = (path: string) => void copyText(path, 'Path copied', 'success');
