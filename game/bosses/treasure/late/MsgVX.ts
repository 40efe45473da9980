import { Observer, payments, reply, requests, u32, u8 } from '#core';
import { EVT_TREASURE_MAP_CLAIMED, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

/** Uses a treasure map; what it leads to is drawn, and granted when it is claimed. */
export const UseTMItem = pay<[type: number]>(170, u32);
export const GetTMAward = ask(171);
export const reply171 = reply([u8], isGranted => void (isGranted && Observer.dispatchEvent(EVT_TREASURE_MAP_CLAIMED)));
/** Buys what is missing to compose a treasure map. */
export const BuyTMItem = pay<[type: number]>(172, u32);
