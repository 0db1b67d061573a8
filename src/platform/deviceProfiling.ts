import { NativeModules } from 'react-native';

import { uuid } from './uuid';

/** Fields, the first "OK" when it went well: a list on iOS, one text with commas on Android. */
type Answer = string | string[] | null | undefined;
type Listener = (answer?: Answer) => void;

interface ThreatMetrix {
  configure(organisation: string, server: string, onFailure: Listener, onSuccess: Listener): void;
  profile(options: string, onFailure: Listener, onSuccess: Listener): void;
}

/** Builds without the vendor's module, and the browser, get a profile of their own. */
const standIn: ThreatMetrix = {
  configure: (_organisation, _server, _onFailure, onSuccess) => onSuccess(['OK']),
  profile: (_options, _onFailure, onSuccess) => onSuccess(['OK', uuid()]),
};

const vendor = () => (NativeModules?.ThreatMetrixModule as ThreatMetrix | undefined) ?? standIn;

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

/** Takes a profile of the device for the fraud check of orders. Resolves with its id. */
export async function profileDevice(organisation: string, server: string): Promise<string> {
  await ask((...listeners) => vendor().configure(organisation, server, ...listeners));
  const [id = ''] = await ask((...listeners) => vendor().profile('', ...listeners));
  return id;
}
