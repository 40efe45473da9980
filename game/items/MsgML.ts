import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Has the server work out anew how much the bag holds. */
export const createUpdBagMaxA = ask<[]>(60);
