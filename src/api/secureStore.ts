export * as secureStore from 'expo-secure-store';
