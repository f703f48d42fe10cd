/** For temporary ids of what is being sent. */
export { randomUUID } from 'expo-crypto';
