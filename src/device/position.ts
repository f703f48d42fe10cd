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
  return (await Location.getCurrentPositionAsync({ ...always, ...options })).coords;
}

const always = {
  // Browsers would give the first position for ever; a phone's is some seconds old at most.
  maximumAge: 0,
  // Who refuses to switch the phone's location on returns to the app, which asks for the position again, and so on.
  mayShowUserSettingsDialog: false,
};
