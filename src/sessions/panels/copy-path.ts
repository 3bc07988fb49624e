import { copyText } from '@/ui/components/feedback/copy-text';

export const copyPath = (path: string) => void copyText(path, 'Path copied', 'success');
