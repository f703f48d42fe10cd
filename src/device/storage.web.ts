import type { Storage } from './storage';

export const storage: Storage = {
  read: (key) => localStorage.getItem(key) ?? undefined,
  write: (key, value) => localStorage.setItem(key, value),
};
