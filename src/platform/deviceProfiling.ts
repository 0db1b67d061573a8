import { NativeModules } from 'react-native';

import { uuid } from './uuid';

type Listener = (answer?: unknown) => void;

interface ThreatMetrix {
  configure(organisation: string, server: string, onFailure: Listener, onSuccess: Listener): void;
  profile(options: string, onFailure: Listener, onSuccess: Listener): void;
}

/** Replaces the vendor's module when the app runs with the local shop, which accepts any profile. */
const standIn: ThreatMetrix = {
  configure: (_organisation, _server, _onFailure, onSuccess) => onSuccess(['OK']),
  profile: (_options, _onFailure, onSuccess) => onSuccess(['OK', uuid()]),
};

/**
 * Returns the response's fields. The first one is "OK" on success. iOS sends a list, Android a comma-separated text.
 * Must not throw for any other value, since an error in a native module's callback would end the app.
 */
const fieldsOf = (answer: unknown): string[] => String(answer).split(',');

/** Calls the vendor's module. Resolves with the fields that follow the "OK". */
function ask(call: (onFailure: Listener, onSuccess: Listener) => void): Promise<string[]> {
  return new Promise((resolve, reject) => {
    const onFailure: Listener = (answer) => reject(new Error(fieldsOf(answer)[1] || 'No reason was given.'));
    const onSuccess: Listener = (answer) => {
      const [outcome, ...fields] = fieldsOf(answer);
      if (outcome === 'OK') resolve(fields);
      else onFailure(answer);
    };
    call(onFailure, onSuccess);
  });
}

/**
 * Returns an object that creates device profiles for the fraud check of orders. Returns undefined if the vendor's
 * module is missing, unless the app runs with the local shop.
 */
export function deviceProfiler(organisation: string) {
  const vendor = NativeModules?.ThreatMetrixModule as ThreatMetrix | undefined;
  const profiler = vendor ?? (organisation === 'sandbox' ? standIn : undefined);
  return (
    profiler && {
      configure: (server: string) => ask((...listeners) => profiler.configure(organisation, server, ...listeners)),
      /** Resolves with the id of the profile. */
      profile: async () => (await ask((...listeners) => profiler.profile('', ...listeners)))[0] ?? '',
    }
  );
}
