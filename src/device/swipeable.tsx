/** A row that a swipe moves aside, to show what lies behind it. */
export { default as Swipeable } from 'react-native-gesture-handler/ReanimatedSwipeable';
