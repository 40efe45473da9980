import { TiledPt } from '#core';

/** A pooled point of a way. */
export class GamePt extends TiledPt {}
