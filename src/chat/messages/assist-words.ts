// What the issue assistant starts from when a chat message or a mail is to become an issue.

const MOST_LETTERS = 6000;

export interface AssistWords {
  text: string;
  source: string;
}

function fitted(text: string): string {
  const clean = text.replaceAll('\r\n', '\n').trim();
  return clean.length > MOST_LETTERS ? `${clean.slice(0, MOST_LETTERS - 1)}…` : clean;
}

export const chatAssistWords = (text: string, where?: string): AssistWords => ({
  text: fitted(text),
  source: where ? `a chat message in ${where}` : 'a chat message',
});

export const mailAssistWords = (subject: string, from: string, body: string): AssistWords => ({
  text: fitted(`${subject.trim()}\n\n${body}`),
  source: from ? `a mail from ${from}` : 'a mail',
});
