import { useEffect, useReducer, useState } from 'react';

import { useLook } from './use-on-screen';

/** What comes soon after a look may still change the order, and so may an answer that is awaited. */
const FOLLOWS_MS = 500;
const AWAITS_MS = 5000;
const NO_ORDER: string[] = [];

interface Group {
  data: { id: string }[];
}

/** A hub may name one row twice. */
const idsOf = (groups: Group[]) => [...new Set(groups.flatMap(({ data }) => data.map(({ id }) => id)))];

/** `order` with what is new, each after the one that it follows in the groups. */
function joined(order: string[], groups: Group[]): string[] {
  const known = new Set(order);
  const ids = idsOf(groups);
  const all = [...order];
  ids.forEach((id, at) => known.has(id) || all.splice(all.lastIndexOf(ids[at - 1]!) + 1, 0, id));
  return all;
}

/** `order` with the rows that are there in their new order. What has left keeps its place among them. */
function reordered(order: string[], rows: string[]): string[] {
  const here = new Set(rows);
  const next = rows.values();
  return order.map((id) => (here.has(id) ? next.next().value! : id));
}

function inOrder<Some extends Group>(groups: Some[], order: string[]): Some[] {
  const places = new Map(order.map((id, at) => [id, at]));
  const place = ({ id }: { id: string }) => places.get(id) ?? 0;
  return groups.map((group) => ({ ...group, data: [...group.data].sort((a, b) => place(a) - place(b)) }));
}

/**
 * For a list whose order lives on, such as "the latest first". While somebody looks at it, nothing in a group changes
 * places, what goes to another group moves no further than it must, and what has left comes back to its place. The order
 * is made anew when the page is next opened or pulled, with the hub's answer if one is `awaited`. `seen` says that it is
 * drawn at all.
 */
export function useSteadyOrder<Some extends Group>(groups: Some[], seen: boolean, awaited = false): Some[] {
  const [order, setOrder] = useState(NO_ORDER);
  const [looks, look] = useReducer((count: number) => count + 1, 0);
  const [followed, setFollowed] = useState(looks);
  useLook(look);
  useEffect(() => {
    const timer = setTimeout(() => setFollowed(looks), awaited ? AWAITS_MS : FOLLOWS_MS);
    return () => clearTimeout(timer);
  }, [looks, awaited]);

  const all = joined(followed === looks && seen ? order : NO_ORDER, groups);
  const shown = inOrder(groups, all);
  const next = reordered(all, idsOf(shown));
  if (next.join() !== order.join()) setOrder(next);
  return shown;
}
