/** For the temporary names of what is still being sent. */
export { randomUUID } from 'expo-crypto';
