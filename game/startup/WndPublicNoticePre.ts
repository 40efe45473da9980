import { Ins } from '#core';

/** The notice before the login. */
export class WndPublicNoticePre {
    static get Ins(): WndPublicNoticePre { return Ins(WndPublicNoticePre); }

    CheckOpen(_force: boolean): void {}
}
