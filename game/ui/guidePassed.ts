import { MainCommon } from '#game';

/** The newcomer's guide is over. */
export const guidePassed = (): boolean => MainCommon.checkNewUserGuidePassed(false);
