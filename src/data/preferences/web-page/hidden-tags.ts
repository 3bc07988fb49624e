/** Leaves out what carries a tag that the person does not want to see. */
export const withoutHiddenTags = <Item extends { tags?: string[] }>(items: Item[], hidden: string[]): Item[] =>
  hidden.length === 0 ? items : items.filter(({ tags }) => !tags?.some((tag) => hidden.includes(tag)));
