// Which parts of a page React draws again, heard as its developer tools would hear it.
import type { Page } from '@playwright/test';

interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  flags: number;
  memoizedProps: { testID?: string } | null;
}

type Watched = typeof window & { redrawn: Set<string> };

/**
 * Call it before the page loads. A part is everything inside a test id that `parts` matches, except for other parts in
 * it. Gives a function that says which parts were drawn since it was last called.
 */
export async function watchRedraws(page: Page, parts: RegExp): Promise<() => Promise<string[]>> {
  await page.addInitScript((pattern) => {
    const isPart = new RegExp(pattern);
    const redrawn = new Set<string>();
    const PERFORMED_WORK = 1;

    function visit(fiber: Fiber, around: string) {
      const id = fiber.memoizedProps?.testID;
      const part = id && isPart.test(id) ? id : around;
      if (fiber.flags & PERFORMED_WORK) redrawn.add(part);
      // Where React has drawn nothing, the marks are those of an earlier drawing.
      if (fiber.child === fiber.alternate?.child) return;
      for (let child = fiber.child; child; child = child.sibling) visit(child, part);
    }

    const tools = {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_renderer: number, root: { current: Fiber }) => visit(root.current, 'the rest'),
    };
    Object.assign(window, { redrawn, __REACT_DEVTOOLS_GLOBAL_HOOK__: tools });
  }, parts.source);

  return () =>
    page.evaluate(() => {
      const { redrawn } = window as Watched;
      const all = [...redrawn].sort();
      redrawn.clear();
      return all;
    });
}
