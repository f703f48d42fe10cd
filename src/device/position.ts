import * as Location from 'expo-location';

export type Coordinates = Location.LocationObjectCoords;
export type PositionOptions = Location.LocationOptions;

export async function requestPositionPermission(): Promise<boolean> {
  return (await Location.requestForegroundPermissionsAsync()).granted;
}

export async function hasPositionPermission(): Promise<boolean> {
  return (await Location.getForegroundPermissionsAsync()).granted;
}

export async function getPosition(options?: PositionOptions): Promise<Coordinates> {
  return (await Location.getCurrentPositionAsync({ ...always, ...options })).coords;
}

/** What the phone remembers, which may be old. */
export async function getLastPosition(): Promise<Coordinates | undefined> {
  return (await Location.getLastKnownPositionAsync())?.coords;
}

const always = {
  // By default, browsers return the first position forever.
  maximumAge: 0,
  // Declining the system's dialog returns to the app, which would request the position again, endlessly.
  mayShowUserSettingsDialog: false,
};
