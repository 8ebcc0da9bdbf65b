import { registerRootComponent } from 'expo';
import { getRandomBytes } from 'expo-crypto';
import { getItemAsync } from 'expo-secure-store';
import { FlatList, Modal, Text, TextInput } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

/** Every library that the app starts with on a phone, used once: the yardstick for its first page. */
function Empty() {
  return (
    <SafeAreaProvider>
      <FlatList data={[]} renderItem={null} />
      <TextInput onFocus={() => getItemAsync(String(getRandomBytes(1)))} />
      <Modal visible={false} />
      <Text>Empty</Text>
    </SafeAreaProvider>
  );
}

registerRootComponent(Empty);
