import { useSavePreferences } from '@/data/preferences/changes';
import { usePreferences } from '@/data/preferences/queries';
import { switched } from '@/lib/toggled';

/** Names a model of a provider, whatever the login. */
export const favouriteKey = (provider: string, value: string) => `${provider}:${value}`;

/** The models that the person has starred. */
export function useFavouriteModels() {
  const { favourite_models: favourites } = usePreferences();
  const { mutate: save } = useSavePreferences();

  function onStar(key: string) {
    const starred = !favourites.includes(key);
    save(({ favourite_models = [] }) => ({ favourite_models: switched(favourite_models, key, starred) }));
  }
  return { favourites, onStar };
}
