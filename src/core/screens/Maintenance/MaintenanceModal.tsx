import { BlockingScreen } from '@/core/shared/BlockingScreen';
import { mergedTranslator } from '@/localisation';
import { store } from '@/store';

const isOver = () => !store.getState().featureFlags.FF_MAINTENANCE;

/** Shown while the shop is closed for maintenance. The maintenance check opens and closes this screen. */
export function MaintenanceModal() {
  return (
    <BlockingScreen
      testID="maintenance-screen"
      mayLeave={isOver}
      header={mergedTranslator.t('maintenanceScreen.header')}
      text={mergedTranslator.t('maintenanceScreen.text')}
    />
  );
}
