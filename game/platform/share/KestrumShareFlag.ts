import { Ins } from '#core';
import { ATTR, FLAG, FlagBase, KestrumShareMgr, s_achieve, SHARE_CATEGORY, ShareFlag, type FlagTriggers } from '#game';

const TAB_CATEGORIES = [SHARE_CATEGORY.brandShares, SHARE_CATEGORY.brandInvited, SHARE_CATEGORY.brandGifts];
export const BRAND_ACTIVITY_DOT = 4;

/** The share brand's event: keys 1 to 3 for its tabs, and one for the limited activity. */
export class KestrumShareFlag extends FlagBase {
    static get Ins(): KestrumShareFlag {
        return Ins(KestrumShareFlag);
    }

    override flagID = FLAG.kestrumShare;

    protected override triggers(): FlagTriggers {
        return { achievementCategories: TAB_CATEGORIES, attrs: [ATTR.level], flags: [FLAG.share] };
    }

    override UpdateOp(): void {
        this.Reset();
        const isFull = KestrumShareMgr.Ins.canShowEntry(true);
        TAB_CATEGORIES.forEach((category, i) =>
            this.Set((isFull || category === SHARE_CATEGORY.brandGifts) && s_achieve.Ins.CanGet(category), i + 1),
        );
        // The gift page alone doesn't lead to the activity.
        this.Set(isFull && ShareFlag.Ins.GetActFlag(), BRAND_ACTIVITY_DOT);
    }
}
