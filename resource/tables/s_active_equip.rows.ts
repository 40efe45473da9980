import { EFFECT } from './growth';
import { range, type Rows } from './rows';

const LEVELS = 20;
const TRACKS = ['晨星劍匣', '逐月輕舟', '盟約旗幟'];
/** Each five levels bring a new look in place of a gift. */
const LOOKS = ['初', '煌', '曜', '極'];

export default {
    s_active_equip: TRACKS.flatMap((name, track) =>
        range(1, LEVELS).map(lev => {
            const look = Math.floor((lev - 1) / 5),
                isNew = lev % 5 === 1;
            return {
                id: LEVELS * track + lev,
                eType: track + 1,
                lev,
                giftId: isNew ? 0 : 1000 + lev,
                expReq: 50 + 50 * lev,
                attr_type1: EFFECT.attack,
                attr_val1: 20 * lev,
                attr_type2: EFFECT.defence,
                attr_val2: 12 * lev,
                attr_type3: EFFECT.life,
                attr_val3: 80 * lev,
                outLookName: isNew ? `${name}·${LOOKS[look]}` : '',
                lookQuality: 2 + look,
            };
        }),
    ),
} satisfies Rows;
