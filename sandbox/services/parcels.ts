import { escapeHtml, sendPage } from '../pages';
import type { SandboxService } from '../service';

/** Tracking page of the carrier. */
const parcels: SandboxService = async (app, { world }) => {
  app.get<{ Params: { number: string } }>('/:number', async (request, reply) => {
    const { number } = request.params;
    const isKnown = world.pastOrders.some(({ lines }) => lines.some(({ parcel }) => parcel === number));
    const body = `<h1>Parcel ${escapeHtml(number)}</h1><p>${isKnown ? 'Delivered.' : 'Nobody knows this parcel.'}</p>`;
    return sendPage(reply, { title: 'Parcel', body }, isKnown ? 200 : 404);
  });
};

export default parcels;
