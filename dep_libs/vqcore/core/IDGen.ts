import { ilog } from '#core';

const LAST = 0x7fffffff;

/** Counter behind the numbers that records made here go by. */
export class IDGen {
    static token = 0;
}

/** The next number, from 1 on. */
export function GetNewID(): number {
    if (++IDGen.token >= LAST) {
        IDGen.token = 10000000;
        ilog.Print('IDGen cannot generate bigger ID!, notice!');
    }
    return IDGen.token;
}
