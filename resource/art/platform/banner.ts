import { at } from '../pen';
import { halo } from '../scenery';
import { framed, hoard, person, vista, type Season } from '../world/vistas';

const W = 580, H = 280;

/** A sign in the middle, between somebody who shows it and what it pays. */
export const banner = (season: Season, host: string, sign: string) => framed(W, H, vista(W, H, season) + halo(W / 2, 128, 150, '#fff3b0', .9)
    + person(100, 256, host, 'show', 1.5, -1) + at(W / 2, 130, sign) + hoard(478, 196, .85));
