import { Ins } from '#core';
import { claimGoal, GOAL, MINE_PRIVALEGE_REFRESH_TIMES, MINE_PRIVALEGE_RMB_LEV, s_achieve, VQAchObserver, WND, ui } from '#game';
import { awardButton, buyButton, WndOffer, type OfferView } from '#late';
import { TEXT } from '#texts';

/** The mines' privilege: a gift once, one each day, and more resets of their shop. */
export class WndMinePrivalege extends WndOffer {
    static get Ins(): WndMinePrivalege {
        return Ins(WndMinePrivalege);
    }
    static wnd = { id: WND.minePrivilege, skin: 'OfferSkin' };
    protected readonly title = TEXT.minePrivilege;
    protected override dailyAchieveGiftAchType = GOAL.mineGift;

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, GOAL.minePrivilege, this.OnUpdateUI);
    }

    protected offer(): OfferView {
        const goal = s_achieve.Ins.QueryItemByAchieveType(GOAL.minePrivilege);
        return {
            picture: 'surprise_3_png',
            name: ui.text(this.title),
            gift: goal?.GiftArr,
            note: ui.text(TEXT.minePrivilegeBenefits, MINE_PRIVALEGE_REFRESH_TIMES),
            button: goal && awardButton(goal.CanGet(), goal.IsDone(), () => claimGoal(goal), buyButton(MINE_PRIVALEGE_RMB_LEV)),
        };
    }
}
