import { BlockingScreen } from '@/core/shared/BlockingScreen';
import { baseTranslator } from '@/localisation';

/** Shown while the shop is closed for work. The maintenance check opens and closes it. */
export function MaintenanceModal() {
  return (
    <BlockingScreen
      testID="maintenance-screen"
      header={baseTranslator.t('maintenanceScreen.header')}
      text={baseTranslator.t('maintenanceScreen.text')}
    />
  );
}
