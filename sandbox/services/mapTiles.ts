import { drawTile } from '../pictures/map/drawTile';
import { Refusal, type SandboxService } from '../service';

const LARGEST_ZOOM = 18;

/** Map tiles for the store finder in browsers. Phones use a native map instead. */
const mapTiles: SandboxService = async (app) => {
  app.get<{ Params: { zoom: string; column: string; row: string } }>('/:zoom/:column/:row.svg', ({ params }, reply) => {
    const [zoom, column, row] = [params.zoom, params.column, params.row].map(Number) as [number, number, number];
    const isSquare = (value: number) => Number.isInteger(value) && value >= 0 && value < 2 ** zoom;
    if (!(zoom >= 0 && zoom <= LARGEST_ZOOM) || !isSquare(column) || !isSquare(row)) {
      throw new Refusal(404, { message: 'No such part of the map.' });
    }
    return reply
      .type('image/svg+xml')
      .header('Cache-Control', 'public, max-age=86400')
      .send(drawTile(zoom, column, row));
  });
};

export default mapTiles;
