export const profileKeys = {
  looks: ['people-looks'],
  mine: ['my-profile'],
  people: ['person-profile'],
  person: (personId: string) => ['person-profile', personId],
} as const;
