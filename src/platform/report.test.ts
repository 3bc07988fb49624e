import { report } from './report';

const info = jest.spyOn(console, 'info').mockImplementation(() => {});
const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
const firstLine = ({ mock }: jest.SpyInstance) => String(mock.lastCall?.[0]).split('\n')[0];

beforeEach(() => jest.clearAllMocks());

test('an error is written with its place in the code, and without what somebody wrote', () => {
  const parse = () => JSON.parse('the password is harbour');
  try {
    parse();
  } catch (error) {
    report(error, 'read the drafts');
  }
  expect(firstLine(warn)).toBe('read the drafts: SyntaxError');
  expect(warn.mock.lastCall![0]).toMatch(/report\.test/);
  expect(warn.mock.lastCall![0]).not.toMatch(/harbour|password/);
  report(new TypeError("Cannot read properties of undefined (reading 'title')"), 'draw a row');
  expect(firstLine(warn)).toContain("reading 'title'");
  report('harbour', 'sign in');
  expect(firstLine(warn)).toBe('sign in: Error');
});

test('a failure of the hub is no warning', () => {
  const refusal = { name: 'ApiError', status: 503, code: 'busy' };
  report(Object.assign(new Error('Dear Mara, come back later.'), refusal), 'mark a session as read');
  expect(warn).not.toHaveBeenCalled();
  expect(firstLine(info)).toBe('mark a session as read: ApiError 503 busy');
});
