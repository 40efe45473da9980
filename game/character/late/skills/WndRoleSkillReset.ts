import { Ins } from '#core';
import { GodMerMgr, MainCommon, MsgVX2, refundOfSkills, ROLE_SKILL, ui, WND, WndBase } from '#game';
import type { RoleSkillResetSkin } from '#types';
import { TEXT } from '#texts';

/** Takes the job's skills back to their first level and returns the books, for a price. */
export class WndRoleSkillReset extends WndBase<RoleSkillResetSkin> {
    static get Ins(): WndRoleSkillReset {
        return Ins(WndRoleSkillReset);
    }
    static wnd = { id: WND.roleSkillReset, skin: 'RoleSkillResetSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', this.onReset);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const refund = refundOfSkills(GodMerMgr.Ins.GetAllJobSkillId()).map(([itemtype, item_data]) => ({ itemtype, item_data }));
        MainCommon.ShowGiftAuto(refund, this.curSkin, 'item');
        ui.SetImgEx(this.curSkin?.cost_icon, ROLE_SKILL.reset_cost.itemtype);
        ui.SetStr(this.curSkin?.cost, TEXT.skillResetCost, ROLE_SKILL.reset_cost.item_data);
    }

    private onReset(): void {
        const { itemtype, item_data } = ROLE_SKILL.reset_cost;
        if (!MainCommon.requireItems(itemtype, item_data)) return;
        if (MsgVX2.AskPlayerSkillReset().send()) this.SimpleClose();
    }
}
