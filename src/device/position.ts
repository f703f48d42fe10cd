import * as Location from 'expo-location';

export type Coordinates = Location.LocationObjectCoords;
export type PositionOptions = Location.LocationOptions;

export async function requestPositionPermission(): Promise<boolean> {
  return (await Location.requestForegroundPermissionsAsync()).granted;
}

/** Looks without asking. */
export async function hasPositionPermission(): Promise<boolean> {
  return (await Location.getForegroundPermissionsAsync()).granted;
}

export async function getPosition(options?: PositionOptions): Promise<Coordinates> {
  return (await Location.getCurrentPositionAsync({ ...forBrowsers, ...options })).coords;
}

/** They would give the first position for ever; a phone's is some seconds old at most. */
const forBrowsers = { maximumAge: 0 };
