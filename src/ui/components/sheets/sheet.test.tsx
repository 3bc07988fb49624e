import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { useState } from 'react';
import { Modal } from 'react-native';

import { ToastHost } from '@/ui/components/feedback/toast-host';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { Txt } from '@/ui/components/text/txt';

import { ActionMenu } from './action-menu';
import type { PickOption } from './picker-sheet';
import { PickerSheet } from './picker-sheet';
import { Sheet } from './sheet';

const SLIDE = 400;
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeEach(() => jest.useFakeTimers());

describe('a sheet', () => {
  const dismissed = jest.fn();
  const sheet = (open: boolean) => (
    <Sheet open={open} onClose={() => {}} onDismissed={dismissed}>
      <Txt>Body</Txt>
    </Sheet>
  );

  beforeEach(() => dismissed.mockClear());

  test('stays until it has slid away, and says once that it has gone', () => {
    render(sheet(false));
    pass(SLIDE);
    expect(screen.queryByText('Body')).toBeNull();
    screen.rerender(sheet(true));
    pass(SLIDE);
    expect(dismissed).not.toHaveBeenCalled();

    screen.rerender(sheet(false));
    pass(100);
    expect(screen.queryByText('Body')).not.toBeNull();
    pass(SLIDE);
    expect(screen.queryByText('Body')).toBeNull();
    expect(dismissed).toHaveBeenCalledTimes(1);
  });

  test('stays when it is opened again while it slides away', () => {
    render(sheet(true));
    pass(SLIDE);
    screen.rerender(sheet(false));
    pass(100);
    screen.rerender(sheet(true));
    pass(SLIDE);
    expect(screen.queryByText('Body')).not.toBeNull();
    expect(dismissed).not.toHaveBeenCalled();

    screen.rerender(sheet(false));
    pass(SLIDE);
    expect(dismissed).toHaveBeenCalledTimes(1);
  });

  test('has the toasts above it for as long as it is open', () => {
    const app = (open: boolean) => (
      <>
        {sheet(open)}
        <ToastHost />
      </>
    );
    const inSheet = () => within(screen.UNSAFE_getByType(Modal)).queryByText('Saved') !== null;
    render(app(true));
    act(() => showToast('Saved'));
    expect(screen.getAllByText('Saved')).toHaveLength(1);
    expect(inSheet()).toBe(true);
    screen.rerender(app(false));
    expect(screen.getAllByText('Saved')).toHaveLength(1);
    expect(inSheet()).toBe(false);
  });
});

describe('a menu', () => {
  const remove = jest.fn();
  function Menu() {
    const [open, setOpen] = useState(true);
    return (
      <>
        <ActionMenu
          open={open}
          onClose={() => setOpen(false)}
          title="Session"
          actions={[
            { id: 'remove', label: 'Remove', onPress: remove },
            { id: 'share', label: 'Share', hidden: true, onPress: () => {} },
          ]}
        />
        <Key label="Open" onPress={() => setOpen(true)} />
      </>
    );
  }

  test('runs what was chosen once, after it has gone', () => {
    render(<Menu />);
    pass(SLIDE);
    expect(screen.queryByText('Share')).toBeNull();
    fireEvent.press(screen.getByTestId('action-remove'));
    pass(100);
    expect(remove).not.toHaveBeenCalled();
    pass(SLIDE);
    expect(remove).toHaveBeenCalledTimes(1);

    fireEvent.press(screen.getByText('Open'));
    pass(SLIDE);
    fireEvent.press(screen.getByTestId('sheet-scrim'));
    pass(SLIDE);
    expect(remove).toHaveBeenCalledTimes(1);
  });
});

describe('a picker', () => {
  const picked = jest.fn();
  const closed = jest.fn();
  const options = ['None', 'Bug', 'Debugging', 'Docs', 'Design', 'Speed', 'Tests', 'Later'].map((label) => ({
    id: label === 'None' ? '' : label,
    label,
    disabled: label === 'Later',
  }));
  const picker = (shown: readonly PickOption[], multi = false) => (
    <PickerSheet
      open
      onClose={closed}
      options={shown}
      selected={['Docs']}
      multi={multi}
      onPick={picked}
      title="Label"
    />
  );
  const rows = () => screen.getAllByTestId(/^pick-/).map((row) => row.props.testID);

  beforeEach(() => jest.clearAllMocks());

  test('searches a long list, and never hides options of a short one', () => {
    render(picker(options));
    expect(rows()).toHaveLength(8);
    fireEvent.changeText(screen.getByTestId('picker-search'), ' BUG ');
    expect(rows()).toEqual(['pick-Bug', 'pick-Debugging']);
    // With one option less the search box is gone, and what stands in it counts no more.
    screen.rerender(picker(options.slice(1)));
    expect(screen.queryByTestId('picker-search')).toBeNull();
    expect(rows()).toHaveLength(7);
  });

  test('closes after one pick, or stays for several', () => {
    render(picker(options));
    fireEvent.press(screen.getByTestId('pick-Later'));
    expect(picked).not.toHaveBeenCalled();
    fireEvent.press(screen.getByTestId('pick-none'));
    expect(picked).toHaveBeenCalledWith('');
    expect(closed).toHaveBeenCalledTimes(1);

    screen.rerender(picker(options, true));
    fireEvent.press(screen.getByTestId('pick-Bug'));
    expect(closed).toHaveBeenCalledTimes(1);
    fireEvent.press(screen.getByTestId('picker-done'));
    expect(closed).toHaveBeenCalledTimes(2);
  });
});
