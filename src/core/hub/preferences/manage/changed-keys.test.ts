import { bindingsVersion, changedBindings, changedKeys, setChangedBindings, subscribeBindings } from './changed-keys';

test('changed shortcuts are replaced as a whole, and every listener hears of it once', () => {
  const heard = jest.fn();
  const left = jest.fn();
  subscribeBindings(heard);
  subscribeBindings(left)();
  const version = bindingsVersion();

  const given = { send: ['Enter'] };
  setChangedBindings(given);
  given.send = ['Tab'];
  expect(changedKeys('send')).toEqual(['Enter']);
  expect(changedKeys('toString')).toBeUndefined();

  setChangedBindings();
  expect(changedBindings()).toEqual({});
  expect(bindingsVersion()).toBe(version + 2);
  expect(heard).toHaveBeenCalledTimes(2);
  expect(left).not.toHaveBeenCalled();
});
