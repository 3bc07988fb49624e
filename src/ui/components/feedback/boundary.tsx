// Keeps a failure while something is drawn from taking away anything else.
import type { ReactNode } from 'react';
import { Component } from 'react';
import { StyleSheet, View } from 'react-native';

import { report } from '@/platform/report';
import { Key } from '@/ui/components/keys/key';
import { Detail } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

export const NOT_SHOWN = 'This could not be shown.';

export interface BoundaryProps {
  children?: ReactNode;
  /** When this changes, what failed is tried again. */
  shows?: unknown;
}

/**
 * Catches what is thrown while the children are drawn or mounted. React does not bring errors from
 * event handlers or promises here.
 */
export class Boundary extends Component<BoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch = (error: unknown) => report(error, 'draw a part of the screen');

  override componentDidUpdate(before: BoundaryProps) {
    // `shows` is compared by identity, so an object built anew at each draw would cause a retry
    // each time. The update after a retry has the same `shows`, so children that fail again do not
    // loop.
    if (this.state.failed && before.shows !== this.props.shows) this.retry();
  }

  /**
   * An arrow function keeps `this` when the key calls it. The children are then mounted anew,
   * without their earlier state.
   */
  retry = () => this.setState({ failed: false });

  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <View testID="not-shown" style={styles.line}>
        <Detail style={styles.words}>{NOT_SHOWN}</Detail>
        <Key label="Try again" kind="ghost" size="sm" onPress={this.retry} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, paddingHorizontal: SPACE.lg },
  words: { flex: 1 },
});
