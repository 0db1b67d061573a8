type Settings = Record<string, string>;

export function fillSettings(builtIn: Settings | undefined, host: string): Settings {
  const given = (globalThis as { __BUILD_SETTINGS__?: Settings }).__BUILD_SETTINGS__;
  const settings = { ...builtIn, ...given };
  const sandbox = `http://${host}:${settings.SANDBOX_PORT || '8090'}`;
  return Object.fromEntries(
    Object.entries(settings).map(([name, value]) => [name, value.replaceAll('{sandbox}', sandbox)]),
  );
}
