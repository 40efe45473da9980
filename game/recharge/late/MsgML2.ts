import { requests } from '#core';
import { MSG_TYPE } from '#game';

/** Today's gift of the pet card; the attribute that says it is taken answers. */
export const GetPetCardReward = requests(MSG_TYPE.ML2)<[]>(218);
