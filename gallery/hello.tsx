import { Text } from 'react-native';
export default function GalleryHello() { return <Text>Hello gallery</Text>; }
