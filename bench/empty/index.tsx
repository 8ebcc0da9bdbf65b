import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { registerRootComponent } from 'expo';
import { getRandomBytes } from 'expo-crypto';
import { getItemAsync } from 'expo-secure-store';
import { FlatList, Modal, Text, TextInput } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import Svg, { Path } from 'react-native-svg';

/**
 * Every library that such an app usually brings, used once. The app itself no longer needs all of them, but
 * the yardstick stays as it was.
 */
function Empty() {
  const { data } = useQuery({ queryKey: ['key'], queryFn: () => getItemAsync('key') });
  return (
    <SafeAreaProvider>
      <FlatList data={[]} renderItem={null} />
      <TextInput value={data ?? String(getRandomBytes(1))} />
      <Modal visible={false}>
        <Svg>
          <Path d="M0 0" />
        </Svg>
      </Modal>
      <Text>Empty</Text>
    </SafeAreaProvider>
  );
}

registerRootComponent(() => (
  <QueryClientProvider client={new QueryClient()}>
    <Empty />
  </QueryClientProvider>
));
