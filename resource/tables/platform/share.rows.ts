import { GOAL_CATEGORY, SHARE_CATEGORY, SHARE_GOAL } from '../../../game/constants/goalTypes';
import { giftRows, goalRow, range, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

/** Gifts of rising worth, from 1. */
const GRADES = 10;
const giftOf = (grade: number) => 7181000 + grade;
const DESKTOP_GIFTS = [1050030, 1050031];

/** The goals of a category share one text, which holds the goal's number. */
const goals = (category: number, type: number, text: number, values: number[], first = 1) =>
    values.map((value, i) => goalRow(category, first + i, { AchieveType: type, GoalVal: value, GiftID: giftOf(i + 1), DescInfoID: text }));

/** Cards that earn a gift when shown off: the card, its text, the words of the share. */
const SHOWN_OFF: [card: number, text: number, words: string][] = [
    [3000059, 77181040, '琥珀狐姬成了我的夥伴！'],
    [24000002, 77181041, '玄冰女帝加入了我的隊伍！'],
    [4000002, 77181042, '來看看我的霜晶之翼！'],
    [8000002, 77181043, '我在雲境名動一方！'],
];
const FIRST_CARD_GOAL = 181001,
    SHARE_WAIT_SECONDS = 30;

export default {
    s_achieve: [
        ...SHOWN_OFF.map(([, text], i) =>
            goalRow(SHARE_CATEGORY.cards, i + 1, { AchieveType: FIRST_CARD_GOAL + i, GoalVal: 1, GiftID: giftOf(i + 3), DescInfoID: text }),
        ),
        ...goals(SHARE_CATEGORY.invited, SHARE_GOAL.invited, 77181030, [1, 3, 5, 10, 15], 2),
        ...goals(SHARE_CATEGORY.brandShares, SHARE_GOAL.brandShares, 77181031, [1, 2, 4, 6]),
        ...goals(SHARE_CATEGORY.brandGifts, SHARE_GOAL.brandGifts, 77181030, [1, 2, 3, 4, 5, 6, 7, 8, 9]),
        goalRow(GOAL_CATEGORY.followed, 1, { AchieveType: SHARE_GOAL.followed, GoalVal: 1, GiftID: giftOf(GRADES), DescInfoID: 77181032 }),
    ],
    s_share: SHOWN_OFF.map(([, , words], i) => [i + 1, FIRST_CARD_GOAL + i, 1, SHARE_CATEGORY.cards, SHARE_WAIT_SECONDS, words]),
    s_achieve_relation: SHOWN_OFF.map(([card], i) => [FIRST_CARD_GOAL + i, card]),
    s_invite_task: [
        ...[20, 40, 60, 80].map((level, i) => [10 + i, 1, level, giftOf(i + 1), 5, 77181033]),
        ...[5, 10, 20, 40].map((floor, i) => [20 + i, 2, 6000000 + floor - 1, giftOf(i + 2), 5, 77181034]),
    ],
    s_gift: [
        ...range(1, GRADES).flatMap(grade =>
            giftRows(
                giftOf(grade),
                [ITEM.giftMoney, 20 * grade],
                [ITEM.money, 10000 * grade],
                [[ITEM.petRankItem, ITEM.wingRankItem, ITEM.mountRankItem][grade % 3], 4 + grade],
            ),
        ),
        ...DESKTOP_GIFTS.flatMap(gift => giftRows(gift, [ITEM.giftMoney, 100], [ITEM.money, 50000], [ITEM.callItem, 1])),
    ],
} satisfies Rows;
