import { Component, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '../button';
import { forgetLoads } from '../useLoad';

/** Keeps a screen that fails while it is drawn from taking the whole app with it. */
export class ScreenBoundary extends Component<{ children: ReactNode }, { message?: string }> {
  state: { message?: string } = {};

  static getDerivedStateFromError(error: unknown) {
    return { message: error instanceof Error ? error.message : '' };
  }

  componentDidCatch(error: Error) {
    console.warn('Screen crash:', error.message);
    // "Try again" must not draw the same broken answer from memory.
    forgetLoads();
  }

  render() {
    if (this.state.message === undefined) return this.props.children;
    return (
      <View role="alert" style={styles.box}>
        <Text style={styles.title}>Something went wrong</Text>
        <Text style={styles.text}>{this.state.message}</Text>
        <Button label="Try again" onPress={() => this.setState({ message: undefined })} />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  box: { padding: 24, gap: 12, alignItems: 'flex-start' },
  title: { fontSize: 16, fontWeight: '700', color: '#EF4444' },
  text: { fontSize: 14, color: '#666' },
});
