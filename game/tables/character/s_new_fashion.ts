import { Ins } from '#core';

/** Looks that came last. */
export class s_new_fashion {
    static get Ins(): s_new_fashion {
        return Ins(s_new_fashion);
    }

    Query(_cardType: number): object | undefined {
        return undefined;
    }
}
