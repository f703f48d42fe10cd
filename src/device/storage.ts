import { createMMKV } from 'react-native-mmkv';

export type Storage = {
  read(key: string): string | undefined;
  write(key: string, value: string): void;
};

const store = createMMKV();

export const storage: Storage = {
  read: (key) => store.getString(key),
  write: (key, value) => store.set(key, value),
};
