import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { LogService } from '@/runtime/LogService';

import { LoadFailure } from './LoadFailure';

/**
 * Creates a component that browsers download only when it is first shown. `load` imports the component. On phones, the
 * app's bundle already contains it.
 */
export function loadedLater<Props extends object>(load: () => Promise<ComponentType<Props>>): ComponentType<Props> {
  let arrived: ComponentType<Props> | undefined;

  return function LoadedLater(props: Props) {
    const [Component, setComponent] = useState(() => arrived);
    const [hasFailed, setHasFailed] = useState(false);

    useEffect(() => {
      if (Component || hasFailed) return;
      load().then(
        (component) => {
          arrived = component;
          setComponent(() => component);
        },
        (error: unknown) => {
          LogService.info('LoadedLater', 'A part of the app could not be loaded', error);
          setHasFailed(true);
        },
      );
    }, [Component, hasFailed]);

    if (Component) return <Component {...props} />;
    if (hasFailed) return <LoadFailure onRetry={() => setHasFailed(false)} style={styles.failure} />;
    return <QAVActivityIndicator />;
  };
}

const styles = StyleSheet.create({ failure: { flex: 1, justifyContent: 'center' } });
