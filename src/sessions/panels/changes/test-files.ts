import { counted } from '@/lib/counted';

const TEST_PATHS = [
  /(^|\/)(__tests__|__mocks__|tests?|specs?|testdata)\//,
  /\.(test|spec)\.[^./]+$/,
  /(^|\/)test_[^/]+\.py$/,
  /(_test\.go|_spec\.rb)$/,
  /Tests?\.(swift|kt|java|cs)$/,
];

export const isTestFile = ({ path }: { path: string }) => TEST_PATHS.some((pattern) => pattern.test(path));

export function withoutTests<File extends { path: string }>(files: File[], hide: boolean) {
  const shown = hide ? files.filter((file) => !isTestFile(file)) : files;
  return { shown, hidden: files.length - shown.length };
}

export const hiddenTestsText = (count: number) => `${counted(count, 'test file')} hidden`;
