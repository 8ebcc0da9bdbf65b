import { KeyboardAvoidingView, StatusBar } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AppInner } from './appInner';

/** On a phone the keyboard lies over the window: everything moves up, and no bar is left to keep clear of. */
export function App() {
  return (
    <KeyboardAvoidingView behavior="padding" style={{ flex: 1 }}>
      <SafeAreaProvider>
        <StatusBar barStyle="dark-content" />
        <AppInner />
      </SafeAreaProvider>
    </KeyboardAvoidingView>
  );
}
