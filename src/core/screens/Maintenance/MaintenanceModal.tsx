import { BlockingScreen } from '@/core/shared/BlockingScreen';
import { baseTranslator } from '@/localisation';
import { store } from '@/store';

const isOver = () => !store.getState().featureFlags.FF_MAINTENANCE;

/** Shown while the shop is closed for work. The maintenance check opens and closes it. */
export function MaintenanceModal() {
  return (
    <BlockingScreen
      testID="maintenance-screen"
      mayLeave={isOver}
      header={baseTranslator.t('maintenanceScreen.header')}
      text={baseTranslator.t('maintenanceScreen.text')}
    />
  );
}
