/*
 * Wraps AppInner in the safe area provider, so that screens below it can read the insets.
 */
import { StatusBar } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AppInner } from './src/app/appInner';

export default function App() {
  return (
    <SafeAreaProvider>
      <StatusBar barStyle="dark-content" />
      <AppInner />
    </SafeAreaProvider>
  );
}
