/*
 * Draws the controls for a session's guest links: a row of keys that make a link with a given
 * lifetime, then the links there are. The list is a query on the thread, while making and revoking
 * are two mutations whose latest failure shows in one notice above the list. A new link is copied
 * as soon as it is made, and a press on an active row goes through the same copy.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { latestFailure } from '@/core/hub/changes/latest-failure';
import type { GuestLink, ShareLifetime } from '@/data/sessions/guest-links';
import {
  DEFAULT_LIFETIME,
  expiryLine,
  sessionSharesQuery,
  SHARE_LIFETIMES,
  useCreateShare,
  useRevokeShare,
  viewsLine,
} from '@/data/sessions/guest-links';
import { dotted } from '@/lib/dotted';
import { copyText } from '@/ui/components/feedback/copy-text';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { Rows } from '@/ui/components/lists/rows';
import { Surface } from '@/ui/components/pages/surface';
import { Caption, Detail } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';

const copyLink = (url: string) => copyText(url, 'Link copied', 'success');

export function SharePanel({ threadId }: { threadId: string }) {
  const links = useQuery(sessionSharesQuery(threadId));
  const create = useCreateShare(threadId);
  const revocation = useRevokeShare(threadId);
  // The copy waits for the mutation because the url is read from its answer. If the creation
  // fails, the await throws and nothing is copied.
  const [make, making] = useOnce(async (lifetime: ShareLifetime) => copyLink((await create.mutateAsync(lifetime)).url));
  // Every row gets the same `revoking` flag, so while one link is being revoked the Revoke keys of
  // the others are disabled too.
  const [revoke, revoking] = useOnce(revocation.mutateAsync);

  // While a link is being made all the lifetime keys are disabled, but only the one whose value
  // equals `create.variables`, the lifetime last asked for, looks busy. Testing `making` as well
  // matters: the mutation keeps its variables after it ends, and the key would stay busy without
  // it.
  return (
    <>
      <Detail>
        {
          "A read-only link for someone outside the company: this session's conversation and its changes, not secrets, the terminal or other files. You see every time it is opened, and can revoke it."
        }
      </Detail>
      <View style={styles.keys}>
        {SHARE_LIFETIMES.map(({ value, label }) => (
          <Key
            key={value}
            testID={`share-make-${value}`}
            label={label}
            size="sm"
            {...(value === DEFAULT_LIFETIME && { kind: 'primary', icon: 'link' })}
            busy={making && create.variables === value}
            disabled={making}
            onPress={() => make(value)}
          />
        ))}
      </View>
      <ErrorNotice error={latestFailure(create, revocation)} />
      <QueryState
        query={links}
        loading={false}
        empty={<Caption>No links yet. Nothing is shared until you make one.</Caption>}
      >
        {(shares) => (
          <Surface kind="flat">
            <Rows inset={SPACE.lg}>
              {shares.map((link) => (
                <LinkRow key={link.id} link={link} now={links.dataUpdatedAt} revoking={revoking} onRevoke={revoke} />
              ))}
            </Rows>
          </Surface>
        )}
      </QueryState>
    </>
  );
}

interface LinkRowProps {
  link: GuestLink;
  /**
   * When the list was last read, in milliseconds. Expiry and views are worded against this moment,
   * so they change with a new read and not with a running clock.
   */
  now: number;
  revoking: boolean;
  onRevoke: (id: string) => void;
}

/**
 * A link that is no longer active stays in the list, but faint, without a press and without a
 * Revoke key. The title drops the scheme to save room; the copy still takes the whole url.
 */
const LinkRow = ({ link, now, revoking, onRevoke }: LinkRowProps) => (
  <View style={styles.link}>
    <View style={styles.address}>
      <ListRow
        testID={`share-${link.id}`}
        title={link.url.replace(/^https?:\/\//i, '')}
        subtitle={dotted(expiryLine(link, now), viewsLine(link, now))}
        tone={link.active ? 'text' : 'faint'}
        onPress={link.active ? () => void copyLink(link.url) : undefined}
      />
    </View>
    {link.active && (
      <Key
        testID={`share-revoke-${link.id}`}
        label="Revoke"
        kind="quiet"
        size="sm"
        disabled={revoking}
        onPress={() => onRevoke(link.id)}
      />
    )}
  </View>
);

const styles = StyleSheet.create({
  keys: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.sm, paddingVertical: SPACE.xs },
  link: { flexDirection: 'row', alignItems: 'center', paddingRight: SPACE.xs },
  address: { flex: 1 },
});
