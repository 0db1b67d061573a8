import { showAlert } from './dialogs';

// A browser asks in its own way, or not at all on a plain address. So the app asks like a phone
// does, keeps the answer for the tab, and the settings page of the device is a dialog.
export type Permission = 'location' | 'notifications' | 'camera';
export type PermissionState = 'granted' | 'denied' | 'undetermined';

const QUESTIONS: Record<Permission, string> = {
  location: 'Allow this app to use your location?',
  notifications: 'Allow this app to send you notifications?',
  camera: 'Allow this app to use the camera?',
};

const keyOf = (permission: Permission) => `permission:${permission}`;

export function readPermission(permission: Permission): PermissionState {
  const kept = window.sessionStorage.getItem(keyOf(permission));
  return kept === 'granted' || kept === 'denied' ? kept : 'undetermined';
}

function writePermission(permission: Permission, state: PermissionState): void {
  window.sessionStorage.setItem(keyOf(permission), state);
}

export async function requestPermission(permission: Permission): Promise<PermissionState> {
  const state = readPermission(permission);
  if (state !== 'undetermined') return state;
  return new Promise((resolve) => {
    const answer = (given: PermissionState) => () => {
      writePermission(permission, given);
      resolve(given);
    };
    showAlert(QUESTIONS[permission], undefined, [
      { text: 'Don’t Allow', style: 'cancel', onPress: answer('denied') },
      { text: 'Allow', onPress: answer('granted') },
    ]);
  });
}

export function showPermissionSettings(): void {
  const toggle = (permission: Permission, label: string) => {
    const isOn = readPermission(permission) === 'granted';
    return {
      text: `${label}: turn ${isOn ? 'off' : 'on'}`,
      onPress: () => writePermission(permission, isOn ? 'denied' : 'granted'),
    };
  };
  showAlert('Settings', undefined, [
    toggle('location', 'Location'),
    toggle('notifications', 'Notifications'),
    toggle('camera', 'Camera'),
    { text: 'Done', style: 'cancel' },
  ]);
}
