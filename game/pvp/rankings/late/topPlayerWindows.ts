import { coloured, escapeMarkup, Event } from '#engine';
import { Ins, UIMgr } from '#core';
import { bus_list_ser, MainCommon, PAPER_COLOR, PUSH_SHOW_DELAY, ui, VQConstVal, WND, WndBase } from '#game';
import { ToptenzPushMgr } from '#late';
import type { RankSettlementSkin, TopPlayerPushSkin } from '#types';
import { TEXT } from '#texts';

const LISTED = 11,
    MAX_OWN_PLACE = 20;
const COLOR = { medal: 0xd64534, other: PAPER_COLOR.label };

const titleOf = (rankType: number) => bus_list_ser.Ins.Query(-rankType)?.title ?? '';

/** Announces a player at the top, and leaves by itself. */
export class WndRankPush extends WndBase<TopPlayerPushSkin> {
    static get Ins(): WndRankPush {
        return Ins(WndRankPush);
    }
    static wnd = { id: WND.topPlayerPush, skin: 'TopPlayerPushSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.b, () => this.SimpleClose(), this, Event.COMPLETE);
    }

    override OnInit(): void {
        super.OnInit();
        if (!this.curSkin) return;
        this.playTween(this.curSkin.a);
        this.every(PUSH_SHOW_DELAY, () => this.curSkin && this.playTween(this.curSkin.b));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ToptenzPushMgr.Ins.delRankData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            [user] = ToptenzPushMgr.Ins.getRankData();
        if (!skin || !user) return;
        const place = user.battlePowerToptenzPos + 1,
            pets = user.petToptenzPos + 1,
            friends = user.friendToptenzPos + 1,
            title = user.svrBeginToptenzType ? titleOf(user.svrBeginToptenzType) : '';
        ui.SetImg(skin.baseLev, `wld_wd00346_${place}_png`);
        ui.SetImg(skin.badge2, `wld_wd00342_${place}_png`);
        ui.showInLayout(skin.badge1_g, place === 1);
        ui.showInLayout(skin.badge4_g, pets > 0);
        if (pets > 0) ui.SetImg(skin.badge4, `wld_wd00343_${pets}_png`);
        ui.showInLayout(skin.badge5_g, friends > 0);
        if (friends > 0) ui.SetImg(skin.badge5, `wld_wd00344_${friends}_png`);
        ui.showInLayout(skin.rank, !!title);
        ui.SetTextFlow(skin.rank, ui.text(TEXT.placeInOtherRanking, title, user.svrBeginToptenzPos + 1));
        MainCommon.showCommonRoleAvatar(skin.avatar, user.lookface, 1, user.idUser);
        ui.SetText(skin.uname, user.szName);
        ui.SetStr(skin.battlePower, TEXT.memberPower, MainCommon.MoneyFormate(user.battlePower));
        MainCommon.SetVipImg(skin.vip0, user.vip);
    }
}

/** How a ranking stood at the day's close. */
export class WndRankSettlement extends WndBase<RankSettlementSkin> {
    static get Ins(): WndRankSettlement {
        return Ins(WndRankSettlement);
    }
    static wnd = { id: WND.rankSettlement, skin: 'RankSettlementSkin', need_black: true };

    openFor(): void {
        ToptenzPushMgr.Ins.isHaveData = false;
        UIMgr.Ins.OpenWindow(WND.rankSettlement);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnCheck', () => this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const result = ToptenzPushMgr.Ins.getResult();
        if (!result) return;
        const { NO, POS, YEAR, MONTH, DAY } = VQConstVal,
            { names, date, rankType, ownPosition } = result,
            own = ownPosition + 1;
        const lines = names
            .slice(0, LISTED)
            .map((name, i) => coloured(i < 3 ? COLOR.medal : COLOR.other, `${NO}${i + 1}${POS}${escapeMarkup(name)}`));
        ui.SetTextFlow(this.curSkin?.title2, lines.join('\n'));
        if (own >= 1 && own <= MAX_OWN_PLACE) ui.SetStr(this.curSkin?.rank1, TEXT.yourPlaceInRanking, own);
        else ui.SetStr(this.curSkin?.rank1, TEXT.unrankedYesterday);
        const [year, month, day] = [10000, 100, 1].map(unit => Math.floor(date / unit) % 100);
        ui.SetText(this.curSkin?.title1, `${year}${YEAR}${month}${MONTH}${day}${DAY} ${titleOf(rankType)}`);
    }
}
