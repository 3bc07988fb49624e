import { avatarInitials, initials, initialsOf } from './initials';

// Of an agent, of a person, of a login.
test.each([
  ['Ada', 'A', 'AD', 'AD'],
  ['x', 'X', 'X', 'X'],
  ['Ada Maria Lovelace', 'AM', 'AM', 'AM'],
  [' leon brandt-hohenfels', 'LB', 'LB', 'LB'],
  ['ada@example.com', 'A', 'AE', 'AE'],
  ['ada.l@example.com', 'AL', 'AL', 'AL'],
  ['@x.example', '', 'XE', 'XE'],
  ['𝒜da', '𝒜', '𝒜D', '𝒜'],
  ['🚀 Launch', '🚀L', '🚀L', 'LA'],
  ['Étude n° 2', 'ÉN', 'ÉN', 'ÉN'],
  ['~/.claude', '~C', '~C', 'CL'],
  ['~/.claude-work', '~C', '~C', 'CW'],
  ['  ', '', '?', ''],
])('%p is marked', (name, ...marks) =>
  expect([initials, avatarInitials, initialsOf].map((mark) => mark(name))).toEqual(marks),
);
