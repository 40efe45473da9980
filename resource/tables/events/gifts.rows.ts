// Gifts for growing, tasks that take turns, the god mercenary's tasks, and what makes stronger.
import { JUMP } from '../../../game/constants/jumpIds';
import { ITEM } from '../../../game/constants/itemTypes';
import { ACTIVITY } from '../../../game/constants/announcedActivities';
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import {
    EQUIP_COPY_OPN_LEV,
    GOD_MER_OPEN_LEV,
    GOD_MER_RES_OPEN_LEV,
    PET_OPN_LEV,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    SYSTEM,
} from '../../../game/constants/balance/gates';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import systems from '../base/s_sys_open_limit.json';
import { activityRow, giftRows, type Rows } from '../rows';

/** The rankings of these kinds follow those of power and level. */
const growthRow = (id: number, cardType: number, title: string, icon: string) =>
    activityRow(id, 0, { title, icon, cardType, worship: 2 + cardType - CARD_KIND.wing });

/** A way is shown from the level on that opens it. */
type Way = [jump: number, icon: string, text: string, level?: number];

const levelOf = (system: number) => systems.s_sys_open_limit.find(([id]) => id === system)![2];

const GODS: Way[] = [
        [JUMP.godMercenaries, 'card_orange_png', '提升神將', GOD_MER_OPEN_LEV],
        [JUMP.taskRecruit, 'ticket_png', '招募神將', GOD_MER_RES_OPEN_LEV],
        [JUMP.petHub, 'card_violet_png', '培養寵物', PET_OPN_LEV],
    ],
    HERO: Way[] = [
        [JUMP.equipmentEnhance, 'sword_png', '強化裝備', ROLE_EQUIP_ENHANCE_OPEN_LEV],
        [JUMP.wing, 'wing_png', '培養羽翼', levelOf(SYSTEM.wing)],
        [JUMP.talisman, 'orb_jade_png', '培養法寶', levelOf(SYSTEM.talisman)],
    ],
    GOODS: Way[] = [
        [JUMP.equipmentCopy, 'chest_png', '裝備副本', EQUIP_COPY_OPN_LEV],
        [JUMP.taskPurchase, 'diamond_png', '綁元商店'],
    ];
/** Rankings, and the jump that helps most in each. */
const RANKINGS: [rankType: number, best?: Way][] = [
    [RANK_TYPE.power],
    [RANK_TYPE.level, [JUMP.taskStageBoss, 'horn_png', '挑戰首領']],
    [RANK_TYPE.stages, [JUMP.taskStageBoss, 'horn_png', '挑戰首領']],
    [RANK_TYPE.wings, [JUMP.wing, 'wing_png', '培養羽翼', levelOf(SYSTEM.wing)]],
    [RANK_TYPE.mounts, [JUMP.mount, 'saddle_png', '培養坐騎', levelOf(SYSTEM.mount)]],
];

export default {
    // The god mercenary's tasks pay all that their window shows (`GIVE_GOD_MER_CFG`), herself first.
    s_gift: giftRows(7280001, [ITEM.card, 24100007], [ITEM.firstSoulItem, 30], [ITEM.firstSoulItem, 30]),
    bus_list_ser: [
        activityRow(ACTIVITY.godMercenary, 0, { title: '神將之約', icon: 'ticket_png' }),
        activityRow(ACTIVITY.firstTasks, 0, { title: '探險任務', icon: 'act_gift_png', desc: '派遣神將探險，領取好禮。' }),
        activityRow(747, 0, { title: '除惡任務', icon: 'act_gift_png', desc: '擊敗首領，領取好禮。' }),
        activityRow(748, 0, { title: '試煉任務', icon: 'act_gift_png', desc: '通過眾神試煉，領取好禮。' }),
        growthRow(10490, CARD_KIND.wing, '羽翼進階', 'wing_png'),
        growthRow(10491, CARD_KIND.mount, '坐騎進階', 'saddle_png'),
        growthRow(10492, CARD_KIND.weapon, '神武進階', 'sword_png'),
        growthRow(10493, CARD_KIND.talisman, '法寶進階', 'orb_jade_png'),
    ],
    s_activity_op: RANKINGS.flatMap(([rankType, best], i) =>
        [GODS, best ? [best] : HERO, GOODS].flatMap((ways, group) =>
            ways.map(([jump, icon, text, level = 1], n) => [100 * i + 10 * group + n + 1, rankType, jump, icon, text, group + 1, level]),
        ),
    ),
} satisfies Rows;
