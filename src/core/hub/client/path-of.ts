/** The options of a call whose path holds one id: `api.GET('/designs/{id}', pathOf(id))`. */
export const pathOf = (id: string) => ({ params: { path: { id } } });
