import type { Group, Image, Label } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    CfgOpFunc,
    DEPTH,
    EVT_BUDDY_CARD,
    EVT_GUILD_ENVELOPE_CHANGED,
    EVT_GUILD_ENVELOPE_GRABBED,
    EVT_GUILD_ENVELOPE_RAISED,
    EVT_GUILD_ENVELOPE_REMOVED,
    EVT_GUILD_ENVELOPES,
    IconInfoMgr,
    ITEM,
    JUMP,
    MainCommon,
    s_item_type,
    ui,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    canGrabGuild,
    nextVipForGrabs,
    MsgVX3,
    openPlayer,
    RedEnvelopeMgr,
    type REHistoryInfo,
    type REInfo,
    s_red_envelope,
    s_red_envelope_lev_up,
    VQBuddyInfoMgr,
} from '#late';
import type {
    FamilyMemberRedbagDetailTbl,
    FamilyMemberRedbagSkin,
    GuildEnvelopePromptSkin,
    GuildEnvelopeSendSkin,
    GuildEnvelopeSkin,
} from '#types';
import { TEXT } from '#texts';

const RAISED = 'hongbao';
/** How often the open window asks who had a share. */
const ASK_MS = 10000;

/** How many times its first size an envelope has: "×2". */
function showTimes(skin: { doubleG: Group; times: Label }, { u8Level }: REInfo): void {
    ui.ShowCtrl(skin.doubleG, u8Level > 0);
    ui.SetStr(skin.times, TEXT.envelopeMultiplier, u8Level + 1);
}

const showItem = (icon: Image, label: Label, item: number, count: number): void => {
    ui.SetImg(icon, IconInfoMgr.Ins.QueryItem(item, false));
    ui.SetText(label, count);
};

const titleOf = ({ u8SrcType }: REInfo) => s_red_envelope.Ins.Query(u8SrcType)?.desc ?? '';

/** What an envelope holds at a level: money, and from level 1 on another item. */
function contentOf(envelope: REInfo, level = envelope.u8Level) {
    const raised = level > 0 ? s_red_envelope_lev_up.Ins.QueryByLev(level) : undefined;
    return {
        money: raised?.red_num1 ?? envelope.u32TotalMoney,
        moneyItem: raised?.red_item1 ?? ITEM.premiumMoney,
        extra: raised?.red_num2 ?? 0,
        extraItem: raised?.red_item2 ?? 0,
    };
}

/** Leads to the VIP level that allows more grabs a day. */
export const askForGrabs = (): void => void CfgOpFunc(JUMP.vip, nextVipForGrabs());

/** Grabs a share, unless there is a reason against it, which is told. */
export function grabGuildEnvelope(envelope: REInfo): boolean {
    if (!envelope.IsEffect()) envelope.DelRE();
    else if (!envelope.bMeGot && !envelope.isEmpty) {
        if (canGrabGuild(envelope)) {
            if (!MsgVX3.GuildRedEnvelopeGetReq(envelope.id64RedEnvelope).send()) return false;
            ui.openFor(WND.guildEnvelopeDetail, envelope);
            return true;
        }
        if (nextVipForGrabs()) WndConfirm.Ins.openFor(ui.text(TEXT.askVipForGuildEnvelopes), YES_NO, null, askForGrabs);
        else ui.refuse(TEXT.guildEnvelopeGrabsUsed);
    }
    return false;
}

/** Another member has sent an envelope. */
export class WndREMini extends WndBase<GuildEnvelopePromptSkin> {
    static get Ins(): WndREMini {
        return Ins(WndREMini);
    }
    static wnd = { id: WND.guildEnvelopePrompt, skin: 'GuildEnvelopePromptSkin', need_black: true };

    private envelope: REInfo | null = null;

    OpenFor(envelope: REInfo): void {
        this.envelope = envelope;
        UIMgr.Ins.OpenWindow(WND.guildEnvelopePrompt);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('open', () => {
            const { envelope } = this,
                isOver = !envelope?.IsEffect() || envelope.bMeGot || envelope.isEmpty;
            if ((envelope && grabGuildEnvelope(envelope)) || isOver) this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BUDDY_CARD, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, envelope } = this;
        if (!skin || !envelope) return;
        showTimes(skin, envelope);
        UIEffect.DelSeqAni(skin.doubelE);
        if (envelope.u8Level) UIEffect.AddEffectFront(skin.doubelE, RAISED);
        ui.SetText(skin.title, titleOf(envelope));
        ui.SetText(skin.user, VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(envelope.id64Owner)?.uName ?? '');
    }
}

/** One envelope, and who had a share of it. */
export class WndREDetail extends WndBase<GuildEnvelopeSkin> {
    static get Ins(): WndREDetail {
        return Ins(WndREDetail);
    }
    static wnd = { id: WND.guildEnvelopeDetail, skin: 'GuildEnvelopeSkin', need_black: true };

    private id = 0;

    OpenFor({ id64RedEnvelope }: REInfo): void {
        this.id = id64RedEnvelope;
        UIMgr.Ins.OpenWindow(WND.guildEnvelopeDetail);
    }

    get envelope(): REInfo | undefined {
        return RedEnvelopeMgr.Ins.GetREInfo(this.id);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], REHistoryTbl);
        this.AddEvt('role_icon', () => {
            const { envelope } = this;
            if (!envelope) return;
            // The player's own page would open behind this window.
            if (envelope.isOwn) this.SimpleClose();
            openPlayer(envelope.id64Owner);
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_ENVELOPES, EVT_GUILD_ENVELOPE_CHANGED, EVT_BUDDY_CARD])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_GUILD_ENVELOPE_GRABBED, () => UIEffect.AddEffectFront(this.curSkin!.open_ani, RAISED, undefined, 1));
        this.every(ASK_MS, this.askForShares);
        this.askForShares();
    }

    /** Asks who has had a share since. For a player who still can, the same request would grab one. */
    private askForShares(): void {
        const { envelope } = this;
        if (!envelope?.IsEffect() || RedEnvelopeMgr.Ins.getHistory(this.id).length >= envelope.u8TotalNum) return;
        if (!envelope.bMeGot && !envelope.isEmpty) return;
        const request = MsgVX3.GuildRedEnvelopeGetReq(this.id);
        // The request takes nothing, so the player's tap for another envelope doesn't wait for it.
        request.once = '';
        request.isPayment = false;
        request.send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, envelope } = this;
        if (!skin || !envelope) return;
        const owner = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(envelope.id64Owner),
            { money, extra, extraItem } = contentOf(envelope),
            history = RedEnvelopeMgr.Ins.getHistory(this.id);
        ui.SetText(skin.title, titleOf(envelope));
        showTimes(skin, envelope);
        if (owner) {
            ui.SetText(skin.user, owner.uName);
            MainCommon.SetRoleTopEff(skin.role_icon, owner.u32LookFace, owner.uid);
        }
        showItem(skin.got_img, skin.got1, ITEM.premiumMoney, money);
        ui.ShowCtrl(skin.mt_g1, extra > 0);
        showItem(skin.mt_img1, skin.mt1, extraItem, extra);
        ui.SetStr(skin.pro, TEXT.progressOfNeeded, envelope.u8UserAmountGot, envelope.u8TotalNum);
        ui.SetStr(skin.left_money, TEXT.progressOfNeeded, envelope.u32ArrayGetItemNum[0], money);
        ui.SetLogData(skin.list, [...history], this.id);
        ui.ShowCtrl(skin.none, !envelope.u8UserAmountGot);
    }
}

class REHistoryTbl extends BaseItemRenderer<FamilyMemberRedbagDetailTbl, REHistoryInfo> {
    static skin = 'family_member_redbag_detail_tbl';

    override OnDataChg(): void {
        const {
                parts,
                data: { sName, u32LookFace, uid, u32ArrayGotNum },
            } = this,
            { envelope } = WndREDetail.Ins,
            { extraItem } = envelope ? contentOf(envelope) : { extraItem: 0 };
        ui.SetText(parts.user_name, sName);
        MainCommon.SetRoleTopEff(parts.role_icon, u32LookFace, uid);
        showItem(parts.item, parts.num, ITEM.premiumMoney, u32ArrayGotNum[0]!);
        ui.ShowCtrl(parts.g1, !!extraItem);
        showItem(parts.item1, parts.num1, extraItem, u32ArrayGotNum[1]!);
        ui.ShowCtrl(parts.lucky, !!envelope && RedEnvelopeMgr.Ins.isLuckiest(envelope, this.data));
    }
}

/** Raises one's own envelope and sends it to the guild. */
export class WndRESend extends WndBase<GuildEnvelopeSendSkin> {
    static get Ins(): WndRESend {
        return Ins(WndRESend);
    }
    static wnd = { id: WND.guildEnvelopeSend, skin: 'GuildEnvelopeSendSkin', zVal: DEPTH.notice, need_black: true };

    private id = 0;
    private isRaising = false;

    OpenFor({ id64RedEnvelope }: REInfo): void {
        this.id = id64RedEnvelope;
        this.isRaising = false;
        UIMgr.Ins.OpenWindow(WND.guildEnvelopeSend);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const show = (isRaising: boolean) => {
            this.isRaising = isRaising;
            this.OnUpdateUI();
        };
        this.AddEvt('up', () => show(true));
        this.AddEvt('qx', () => show(false));
        this.AddEvt('sj', this.onRaise);
        this.AddEvt('send', () => {
            const { id } = this,
                envelope = RedEnvelopeMgr.Ins.GetREInfo(id);
            MsgVX3.GuildRedEnvelopeSendReq(id).sendReliably();
            if (envelope) ui.openFor(WND.guildEnvelopeDetail, envelope);
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_ENVELOPE_REMOVED, EVT_GUILD_ENVELOPES]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_GUILD_ENVELOPE_RAISED, () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            envelope = RedEnvelopeMgr.Ins.GetREInfo(this.id);
        if (!skin || !envelope) return;
        const level = envelope.u8Level,
            next = s_red_envelope_lev_up.Ins.QueryByLev(level + 1);
        this.isRaising &&= !!next;
        ui.ShowCtrl(skin.fs_g, !this.isRaising);
        ui.ShowCtrl(skin.sj_g, this.isRaising);
        const now = contentOf(envelope),
            shown = this.isRaising ? contentOf(envelope, level + 1) : now;
        ui.SetText(skin.title, titleOf(envelope));
        ui.SetStr(skin.shares, TEXT.guildEnvelopeShares, envelope.u8TotalNum);
        ui.SetStr(skin.times, TEXT.envelopeMultiplier, level + (this.isRaising ? 2 : 1));
        showItem(skin.item, skin.total_num, shown.moneyItem, shown.money);
        ui.showInLayout(skin.item2_g, shown.extra > 0);
        showItem(skin.item2, skin.total_num2, shown.extraItem, shown.extra);
        ui.ShowCtrl(skin.up, !!next);
        if (!next) return;
        ui.SetText(skin.sj_num2, `+${next.red_num1 - now.money}`);
        ui.SetText(skin.sj_num0, next.red_num2 > now.extra ? `+${next.red_num2 - now.extra}` : '');
        showItem(skin.cost_item, skin.cost_num, next.cost_item, next.cost_num);
    }

    private onRaise(): void {
        const { id } = this;
        const nextLevel = () => {
            const envelope = RedEnvelopeMgr.Ins.GetREInfo(id);
            return envelope && !envelope.u8State ? s_red_envelope_lev_up.Ins.QueryByLev(envelope.u8Level + 1) : undefined;
        };
        const next = nextLevel();
        if (!next || !MainCommon.requireItems(next.cost_item, next.cost_num)) return;
        const question = () => {
            const row = nextLevel();
            return row ? ui.text(TEXT.askRaiseEnvelope, row.cost_num, s_item_type.Ins.QueryName(row.cost_item)) : '';
        };
        askToPay(question, () => MsgVX3.GuildRedEnvelopeLevelUpReq(id).send());
    }
}

/** First those that the player can still grab, then those that were sent, then those that aren't empty. */
export const sortedEnvelopes = (all: REInfo[]): REInfo[] => {
    const keys = (it: REInfo) => [!it.bMeGot && !it.isEmpty, !!it.u8State, !it.isEmpty].map(Number);
    const value = (it: REInfo) => keys(it).reduce((sum, key) => 2 * sum + key, 0);
    return [...all].sort((a, b) => value(b) - value(a));
};

/** An envelope in the guild's list. */
export class RedEnvelopeTbl extends BaseItemRenderer<FamilyMemberRedbagSkin, REInfo> {
    static skin = 'family_member_redbagSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvt('view', this.onView);
        this.AddEvt('open', () => void grabGuildEnvelope(this.data));
        this.AddEvt('send', () => ui.openFor(WND.guildEnvelopeSend, this.data));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            isOver = data.bMeGot || data.isEmpty,
            owner = VQBuddyInfoMgr.Ins.GetBuddyInfoByUid(data.id64Owner);
        ui.SetText(parts.user_name, owner?.uName ?? '');
        ui.SetText(parts.title, titleOf(data));
        showTimes(parts, data);
        showItem(parts.item, parts.num, ITEM.premiumMoney, contentOf(data).money);
        ui.ShowCtrl(parts.view, isOver);
        ui.ShowCtrl(parts.open, !isOver && !!data.u8State);
        ui.ShowCtrl(parts.send, !isOver && !data.u8State && data.isOwn);
        ui.ShowCtrl(parts.unsendG, !isOver && !data.u8State && !data.isOwn);
    }

    private onView(): void {
        const { data } = this;
        if (data.IsEffect()) ui.openFor(WND.guildEnvelopeDetail, data);
        else data.DelRE();
    }
}
