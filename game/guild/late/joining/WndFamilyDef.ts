import { escapeMarkup, Event } from '#engine';
import { Ins } from '#core';
import { ATTR, BaseItemRenderer, MainCommon, ownAttr, ui, VQGuildMgr, WND, WndConfirm, YES_NO } from '#game';
import { JOIN_CONDITION, MsgGuild, s_guild_up, WndGuildListBase, type GuildInfo } from '#late';
import type { FamilyJoinTblSkin, FamilyListSkin } from '#types';
import { TEXT } from '#texts';

const POWER_UNIT = 10000;
const PLACES_WITH_MEDAL = 3;
const CONDITION_TEXTS: Record<number, number | undefined> = {
    [JOIN_CONDITION.free]: TEXT.joinFreely,
    [JOIN_CONDITION.consent]: TEXT.joinNeedsConsent,
    [JOIN_CONDITION.level]: TEXT.joinNeedsLevel,
    [JOIN_CONDITION.power]: TEXT.joinNeedsPower,
};

/** The list for players without a guild, who can apply or found one. */
export class WndFamilyDef extends WndGuildListBase<FamilyListSkin> {
    static get Ins(): WndFamilyDef {
        return Ins(WndFamilyDef);
    }
    static wnd = { id: WND.guildList, skin: 'FamilyListSkin', need_black: true };

    protected readonly rowClass = FmTbl;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('check1', this.onFilter, this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetSelected(this.curSkin?.check1, false);
    }

    private onFilter(): void {
        this.limit = Number(ui.IsSelected(this.curSkin?.check1));
        this.order = 1;
        this.askData();
        this.getListData();
    }
}

/** The player falls short of what a guild asks for. */
const fallsShort = ({ joinLimitType: type, joinLimitParam: value }: GuildInfo) =>
    (type === JOIN_CONDITION.level && ownAttr(ATTR.level) < value) ||
    (type === JOIN_CONDITION.power && ownAttr(ATTR.battlePower) < value * POWER_UNIT);

const needsOnlyConsent = ({ joinLimitType: type, joinLimitParam: value }: GuildInfo) => type === JOIN_CONDITION.power && !value;

const isFull = ({ memberNum, lev }: GuildInfo) => memberNum >= s_guild_up.Ins.GetMaxMember(lev);

export class FmTbl extends BaseItemRenderer<FamilyJoinTblSkin, GuildInfo> {
    static skin = 'FamilyJoinTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('BtnApply', this.onApply);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { pos } = data,
            hasMedal = pos <= PLACES_WITH_MEDAL,
            // A player who founds a guild can ask for power, but can't say how much.
            condition = CONDITION_TEXTS[needsOnlyConsent(data) ? JOIN_CONDITION.consent : data.joinLimitType];
        ui.SetText(parts.BattlePower, MainCommon.MoneyFormate(data.battlePower));
        ui.SetText(parts.FamilyName, data.guildName);
        ui.SetStr(parts.FamilyLev, TEXT.fetterLevel, data.lev);
        ui.SetText(parts.FamilInfo, data.leaderName);
        ui.SetText(parts.FamilyMember, `${data.memberNum}/${s_guild_up.Ins.GetMaxMember(data.lev)}`);
        ui.ShowCtrl(parts.rank_img, hasMedal);
        ui.ShowCtrl(parts.rank_txt, !hasMedal);
        if (hasMedal) ui.SetImg(parts.rank_img, pos === 1 ? 'q8_wd025_png' : `q8_wd025_${pos - 1}_png`);
        else ui.SetText(parts.rank_txt, pos);
        ui.ShowCtrl(parts.FamilLimit, !!condition);
        if (condition) ui.SetStr(parts.FamilLimit, condition, data.joinLimitParam);
        const isShort = fallsShort(data) && !data.bIsSendJoin;
        ui.SetBtnText(
            parts.BtnApply,
            ui.text(data.bIsSendJoin ? TEXT.cancelGuildApplication : isShort ? TEXT.joinConditionNotMet : TEXT.applyToGuild),
        );
        ui.toggleAbleShow(parts.BtnApply, VQGuildMgr.Ins.CheckJoinCD() && !isShort && (data.bIsSendJoin || !isFull(data)));
        ui.ShowCtrl(parts.BtnApply, !VQGuildMgr.Ins.GetMyGuildId());
    }

    private onApply(): void {
        const { data } = this;
        if (!VQGuildMgr.Ins.CheckJoinCD(true)) return;
        if (!data.bIsSendJoin && fallsShort(data)) return void ui.refuse(CONDITION_TEXTS[data.joinLimitType]!, data.joinLimitParam);
        const ask = (text: number, send: (id: number) => { send(): unknown }) =>
            WndConfirm.Ins.openFor(ui.text(text, escapeMarkup(data.guildName)), YES_NO, this, () => send(data.idGuild).send());
        if (data.bIsSendJoin) ask(TEXT.askCancelGuildApplication, MsgGuild.CreateCancelMyJoin);
        else if (!isFull(data)) ask(TEXT.askApplyToGuild, MsgGuild.CreateJoin);
        else ui.refuse(TEXT.chosenGuildFull);
    }
}
