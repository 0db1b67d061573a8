import { getBuildSetting } from '@/config/buildSettings';
import { openOutside } from '@/core/shared/openOutside';
import type { StoreAddress } from '@/domain/stores';
import { LogService } from '@/runtime/LogService';
import { placeLine } from '@/utilities/addressTexts';

async function open(address: string): Promise<void> {
  const isOpen = address !== '' && (await openOutside(address));
  if (!isOpen) LogService.warn('StoreDetails._openLink()', 'Device does not support url', isOpen);
}

export const callStore = (phone: string | undefined): void =>
  void open(phone ? `tel:${phone.replaceAll('-', '')}` : '');

/** Opens the store's address in a web map, which offers directions. */
export function showDirections({ address1, city, state, postalCode }: StoreAddress): void {
  const place = encodeURIComponent(placeLine(address1, city, state, postalCode));
  void open(`${getBuildSetting('MAPS_SITE_URL')}/maps/place/${place}`);
}
