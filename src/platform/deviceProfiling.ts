import { NativeModules } from 'react-native';

import { uuid } from './uuid';

/** Fields, the first "OK" when it went well: a list on iOS, one text with commas on Android. */
type Answer = string | string[] | null | undefined;
type Listener = (answer?: Answer) => void;

interface ThreatMetrix {
  configure(organisation: string, server: string, onFailure: Listener, onSuccess: Listener): void;
  profile(options: string, onFailure: Listener, onSuccess: Listener): void;
}

/** The local shop takes any profile. */
const standIn: ThreatMetrix = {
  configure: (_organisation, _server, _onFailure, onSuccess) => onSuccess(['OK']),
  profile: (_options, _onFailure, onSuccess) => onSuccess(['OK', uuid()]),
};

const fieldsOf = (answer: Answer): string[] => (Array.isArray(answer) ? answer : (answer?.split(',') ?? []));

/** Resolves with the fields that follow the "OK". */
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

/** Takes profiles of the device for the fraud check of orders. Builds without the maker's module have none. */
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
