import type { ExpoConfig } from 'expo/config';

export function updatesOf(settings: Record<string, string>): ExpoConfig['updates'];
