import { i64, many, Observer, payments, reply, u16, u32, u8 } from '#core';
import { EVT_SPLIT_DONE, MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML2);

/** Splits all that is held of these activation items. */
export const AskSkinSplit = pay<[types: number[]]>(65, many(u16, u32)).from((count: number, types: number[]) => [types.slice(0, count)]);
export const reply65 = reply([], () => Observer.dispatchEvent(EVT_SPLIT_DONE));

/** Makes a recipe once, from these very pieces. The answer is that of `MsgH5.CreateItemCreateReq`. */
export const CreateItemFromUnstackableReq = pay<[recipe: number, pieces: number[]]>(66, u32, many(u8, i64)).from(
    (recipe: number, count: number, pieces: number[]) => [recipe, pieces.slice(0, count)],
);
