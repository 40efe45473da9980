// What the files `*.play.ts` import from `#play`.
import { VQCardInfoMgr, VQComAttrMgr, type CardInfo } from '#game';

export type * from './types';

/** How much the player has of an item type or a currency. */
export const held = (type: number): number => VQComAttrMgr.Ins.QueryAmount(type);

/** The player's card of a type that he is known to own. */
export const cardOf = (type: number): CardInfo => VQCardInfoMgr.Ins.GetCardInfoByTypeId(type)!;
