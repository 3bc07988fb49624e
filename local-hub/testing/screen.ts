// A screen in a unit test: it shows the answers of queries and makes changes, and tells what it asks the hub for.
import type { QueryKey, QueryObserverOptions, UseMutationResult } from '@tanstack/react-query';
import { QueryObserver } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';

import type { Fault } from '../faults';
import type { testPhone } from './phone';

export interface Changed<Answer> {
  answer?: Answer;
  error?: Error;
  /** The calls in order, first the change and then what is read again: "PATCH /issues/7", "GET /inbox". */
  asked: string[];
  /** What is on show had been read again when the change was done. */
  waited: boolean;
}

export function testScreen({ hub, client, wrapper }: ReturnType<typeof testPhone>) {
  const idle = async () => {
    while (client.isFetching() > 0) await new Promise((resolve) => setTimeout(resolve, 1));
  };

  const leave: (() => void)[] = [];
  afterAll(() => {
    for (const each of leave) each();
    client.clear();
  });

  return {
    /** Keeps the answers of queries on show for the rest of the tests. */
    async show(...queries: { queryKey: QueryKey }[]) {
      for (const query of queries) {
        leave.push(new QueryObserver(client, query as QueryObserverOptions).subscribe(() => {}));
      }
      await idle();
    },

    /** Makes one change with a mutation hook. `fault` is what happens to its request. */
    async change<Answer, Call>(
      useChange: () => UseMutationResult<Answer, Error, Call>,
      call: NoInfer<Call>,
      fault?: Fault,
    ): Promise<Changed<Answer>> {
      const asked: string[] = [];
      hub.faults.follow((request) => {
        asked.push(request);
        return request.startsWith('GET') ? undefined : fault;
      });
      const { result, unmount } = renderHook(useChange, { wrapper });
      const done = await act(() =>
        result.current.mutateAsync(call).then(
          (answer) => ({ answer, waited: client.isFetching() === 0 }),
          (error: Error) => ({ error, waited: client.isFetching() === 0 }),
        ),
      );
      await idle();
      hub.faults.clear();
      unmount();
      return { ...done, asked };
    },
  };
}
