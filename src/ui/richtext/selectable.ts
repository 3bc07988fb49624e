import { createContext, use } from 'react';

/** Whether the texts of a rendering may be selected. */
export const SelectableContext = createContext(true);
export const useSelectable = () => use(SelectableContext);
