/*
 * Sets up the shared goal list for the guild's rewards by giving it a window entry, a title and a
 * goal category; GoalListBase does the rest.
 */
import { Ins } from '#core';
import { DEPTH, GOAL_CATEGORY, WND } from '#game';
import { GoalListBase } from '#late';
import { TEXT } from '#texts';

/** What the guild's activity of the day pays each member. */
export class WndFamilyRewards extends GoalListBase {
    static get Ins(): WndFamilyRewards {
        return Ins(WndFamilyRewards);
    }
    static wnd = { id: WND.guildLivenessRewards, zVal: DEPTH.guildPay, skin: 'GoalListSkin', need_black: true };

    protected readonly title = TEXT.guildLivenessAwards;
    protected readonly category = GOAL_CATEGORY.guildRewards;
}
