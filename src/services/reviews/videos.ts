import { HttpService } from '../http/HttpService';

const SITE = 'https://www.youtube.com';

export interface VideoPicture {
  thumbnail_url: string;
  thumbnail_width: number;
  thumbnail_height: number;
}

/** Loads the address and size of a video's preview image from YouTube's public API. */
export async function getVideoPicture(videoId: string): Promise<VideoPicture> {
  const params = { format: 'json', url: `${SITE}/watch?v=${encodeURIComponent(videoId)}` };
  return (await HttpService.get<VideoPicture>(`${SITE}/oembed`, { params })).data;
}

const PLAYER = `${SITE}/embed/`;
export const getPlayerUrl = (videoId: string): string => PLAYER + encodeURIComponent(videoId);
export const isPlayer = (address: string): boolean => address.startsWith(PLAYER);
