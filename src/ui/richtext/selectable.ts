import { createContext, use } from 'react';

/** Whether the texts of a rendering may be selected. */
export const SelectableContext = createContext(true);
export const useSelectable = () => use(SelectableContext);

/** What holding a text does, if it cannot be selected. The links in it do the same. */
export const HoldContext = createContext<(() => void) | undefined>(undefined);
