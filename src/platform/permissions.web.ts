import { showAlert } from './dialogs';
import { systemText } from './systemText';

// Simulates a phone's permission prompts and settings with dialogs. Each tab keeps its own answers. The browser's own
// prompts are different, and don't exist on pages without https.
type Permission = 'location' | 'notifications' | 'camera';
export type PermissionState = 'granted' | 'denied' | 'undetermined';

const QUESTIONS: Record<Permission, string> = {
  location: systemText('Allow this app to use your location?', 'Autoriser cette application à vous localiser?'),
  notifications: systemText(
    'Allow this app to send you notifications?',
    'Autoriser cette application à vous envoyer des notifications?',
  ),
  camera: systemText('Allow this app to use the camera?', 'Autoriser cette application à utiliser l’appareil photo?'),
};

const keyOf = (permission: Permission) => `permission:${permission}`;

export function readPermission(permission: Permission): PermissionState {
  const kept = window.sessionStorage.getItem(keyOf(permission));
  return kept === 'granted' || kept === 'denied' ? kept : 'undetermined';
}

function writePermission(permission: Permission, state: PermissionState): void {
  window.sessionStorage.setItem(keyOf(permission), state);
}

/** Grants a permission without a prompt, unless the customer has refused it before. */
export function grantByDefault(permission: Permission): void {
  if (readPermission(permission) === 'undetermined') writePermission(permission, 'granted');
}

const answers: Partial<Record<Permission, Promise<PermissionState>>> = {};

/** Simultaneous callers share one prompt. */
export async function requestPermission(permission: Permission): Promise<PermissionState> {
  const state = readPermission(permission);
  if (state !== 'undetermined') return state;
  return (answers[permission] ??= new Promise((resolve) => {
    const answer = (given: PermissionState) => () => {
      writePermission(permission, given);
      resolve(given);
    };
    showAlert(QUESTIONS[permission], undefined, [
      { text: systemText('Don’t Allow', 'Refuser'), style: 'cancel', onPress: answer('denied') },
      { text: systemText('Allow', 'Autoriser'), onPress: answer('granted') },
    ]);
  }));
}

export function showPermissionSettings(): void {
  const toggle = (permission: Permission, label: string) => {
    const isOn = readPermission(permission) === 'granted';
    return {
      text: `${label}: ${isOn ? systemText('turn off', 'désactiver') : systemText('turn on', 'activer')}`,
      onPress: () => writePermission(permission, isOn ? 'denied' : 'granted'),
    };
  };
  showAlert(systemText('Settings', 'Réglages'), undefined, [
    toggle('location', systemText('Location', 'Localisation')),
    toggle('notifications', 'Notifications'),
    toggle('camera', systemText('Camera', 'Appareil photo')),
    { text: systemText('Done', 'Terminé'), style: 'cancel' },
  ]);
}
