import { Event } from '#engine';
import { Ins } from '#core';
import { SerTimeMgr, ui, VQGuildMgr, WND, WndBase } from '#game';
import { MsgGuild } from '#late';
import type { FamilyCallSkin } from '#types';
import { TEXT } from '#texts';

const HOUR = /^([0-9]|1[0-9]|2[0-3])$/;
const DAY_HOURS = 24;

/** Sets the hour at which the members are called together. */
export class WndFamilyCall extends WndBase<FamilyCallSkin> {
    static get Ins(): WndFamilyCall {
        return Ins(WndFamilyCall);
    }
    static wnd = { id: WND.guildCall, skin: 'FamilyCallSkin', need_black: true };

    protected override readonly followsVip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('edit', this.onEdit, this, Event.CHANGE);
        this.AddEvt('sure', this.onSure);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildCallRulesTitle, TEXT.guildCallRules));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const hour = VQGuildMgr.Ins.GetMyGuildInfo()?.curCallHour ?? 0;
        ui.SetText(this.curSkin?.edit, hour < DAY_HOURS ? hour : 0);
    }

    /** A letter that makes no hour is dropped again. */
    private onEdit(): void {
        const text = ui.GetText(this.curSkin?.edit);
        if (text && !HOUR.test(text)) ui.SetText(this.curSkin?.edit, text.slice(0, -1));
    }

    private onSure(): void {
        const text = ui.GetText(this.curSkin?.edit),
            hour = Number(text),
            { CallState } = VQGuildMgr.Ins,
            isPast = CallState === -1 && hour >= 1 && hour <= SerTimeMgr.Ins.ServerDate.getHours();
        if (!text) return void ui.refuse(TEXT.typeGuildCallTime);
        if (isPast || (!hour && CallState !== 1)) return void ui.refuse(TEXT.guildCallTimePast);
        MsgGuild.CreateSetCallTime(hour).send();
        this.SimpleClose();
    }
}
