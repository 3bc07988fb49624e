/** What the chat with a Chief says, here and where it is listed. */
export const CHIEF_TEXT = {
  noChief: 'This project has no Chief.',
  readOnly: (name: string) => `Only people ${name} answers to can write here.`,
  blurb: (name: string) =>
    `${name} keeps track of this project. Ask what is going on, hand over work, or talk through what to do next.`,
  placeholder: (name: string) => `Message ${name}…`,
  send: 'Send',
  title: (name: string) => `Chat with ${name}`,
} as const;
