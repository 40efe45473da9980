import { checkBagRoom, MsgAchieve2, s_achieve, ui, type s_achieve_item } from '#game';
import { TEXT } from '#texts';

export interface ClaimChecks {
    /** Earlier goals of the type must be claimed first. */
    inOrder?: boolean;
    bag?: boolean;
}

/** Claims a goal that is reached and not yet claimed. Both checks are on unless switched off. @returns whether it was asked for */
export function claimGoal(goal: s_achieve_item | undefined, { inOrder = true, bag = true }: ClaimChecks = {}): boolean {
    if (!goal?.CanGet()) return false;
    if (inOrder && s_achieve.Ins.IsJumpGet(goal)) return ui.refuse(TEXT.claimEarlierAwardsFirst);
    if (bag && !checkBagRoom()) return false;
    MsgAchieve2.CreateGet(goal.AchieveType, goal.GoalVal).send();
    return true;
}
