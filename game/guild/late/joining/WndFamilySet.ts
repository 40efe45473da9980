import { Ins, Observer } from '#core';
import { EVT_GUILD_JOIN_CONDITION, EVT_GUILD_JOIN_CONDITION_SET, VQGuildMgr, WND, WndBase } from '#game';
import { JOIN_CONDITION, JoinConditionChoice, MsgGuild } from '#late';
import type { FamilySetSkin } from '#types';

/** Changes what the guild asks of those who join. */
export class WndFamilySet extends WndBase<FamilySetSkin> {
    static get Ins(): WndFamilySet {
        return Ins(WndFamilySet);
    }
    static wnd = { id: WND.guildJoinSettings, skin: 'FamilySetSkin', need_black: true };

    private condition!: JoinConditionChoice;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.condition = new JoinConditionChoice(this.curSkin!.condition);
        this.AddEvt('btnOK', this.onOk);
    }

    override OnInit(): void {
        super.OnInit();
        this.condition.isChanged = false;
        for (const event of [EVT_GUILD_JOIN_CONDITION, EVT_GUILD_JOIN_CONDITION_SET]) this.listen(Observer, event, this.OnUpdateUI);
        MsgGuild.QueryFamilyJoinReq().send();
    }

    /**
     * A power that is asked for can't be chosen here, so it shows as none. So does everything until the server has answered: what is known may
     * be older than the last change.
     */
    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.condition.isChanged) return;
        const { JoinConditionType: type, JoinConditionValue: value } = (this.isAnswered() && VQGuildMgr.Ins.GetFamilyInfo()) || {};
        this.condition.choose(type === undefined || type === JOIN_CONDITION.power ? -1 : type, value || undefined);
    }

    private onOk(): void {
        const { chosen } = this.condition;
        if (!chosen) return;
        this.SimpleClose();
        MsgGuild.SetFamilyJoinConditionReq(...chosen).send();
    }
}
