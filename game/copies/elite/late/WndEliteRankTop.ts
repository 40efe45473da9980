import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    ELITE_TEAMS,
    eliteStage,
    EVT_EXP_TEAM_TOP,
    ExpTeamToptenzInfo,
    ExpTeamToptenzMgr,
    MainCommon,
    partN,
    ROOM_SEATS,
    ui,
    WND,
    WndBase,
} from '#game';
import { ExpTeamMgr, openPlayer } from '#late';
import type { EliteRankSkin, EliteRankTblSkin } from '#types';
import { TEXT } from '#texts';

/** The experience teams that have climbed highest. */
export class WndEliteRankTop extends WndBase<EliteRankSkin> {
    static get Ins(): WndEliteRankTop {
        return Ins(WndEliteRankTop);
    }
    static wnd = { id: WND.eliteTeamRank, skin: 'EliteRankSkin', zVal: DEPTH.elitePopUp, need_black: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.eliteTeamRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], EliteRankTopTbl);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.eliteTeamRankRulesTitle), ui.text(TEXT.eliteTeamRankRules)));
        for (let i = 0; i < ROOM_SEATS; i++)
            this.AddEvtObj(partN(this.curSkin, 'player_', i + 1), () => showPlayer(ExpTeamMgr.Ins.getTeamMembers()[i]?.uid));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM_TOP, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            { PosValve, UserPos: place } = ExpTeamToptenzMgr.Ins,
            members = ExpTeamMgr.Ins.getTeamMembers(),
            hasMedal = place >= 1 && place <= 3;
        if (!skin) return;
        const teams = [...ExpTeamToptenzMgr.Ins.GetExpTeamToptenzInfo()];
        ui.SetListData(skin.list, teams);
        this.showNone(skin.empty, !teams.length);
        ui.SetText(skin.num_gks, PosValve);
        ui.ShowCtrl(skin.rank_img, hasMedal);
        ui.SetImg(skin.rank_img, hasMedal ? `vxwd377_${place}_png` : '');
        ui.ShowCtrl(skin.myrank, !hasMedal);
        ui.SetStr(skin.myrank, place > 3 && place <= ELITE_TEAMS ? TEXT.reachedPlace : TEXT.notRankedYet, place);
        for (let i = 0; i < ROOM_SEATS; i++)
            MainCommon.showCommonRoleAvatar(partN(skin, 'player_', i + 1), members[i]?.look_face, members[i]?.job_quality, members[i]?.uid);
    }
}

class EliteRankTopTbl extends BaseItemRenderer<EliteRankTblSkin, ExpTeamToptenzInfo> {
    static skin = 'EliteRankTblSkin';

    private get players() {
        return this.data.playerInfo.filter(it => it.idUser);
    }

    override OnCreateTbl(): void {
        for (let i = 0; i < ROOM_SEATS; i++) this.AddEvtObj(partN(this.parts, 'player_', i), () => showPlayer(this.players[i]?.idUser));
    }

    override OnDataChg(): void {
        const { parts, data, players } = this,
            place = data.n32Position + 1;
        ui.SetText(parts.teamName1, data.playerInfo[0]?.szName ?? '');
        ui.SetText(parts.num_gks, eliteStage(data.i64Val));
        ui.ShowCtrl(parts.rank2, place > 3);
        ui.SetText(parts.rank2, place);
        MainCommon.showRankUITbl(parts, place, 'rankImg', 'pos');
        for (let i = 0; i < ROOM_SEATS; i++) {
            const it = players[i];
            MainCommon.showCommonRoleAvatar(partN(parts, 'player_', i), it?.u32LookFace, it && (it.nQuality || 1), it?.idUser);
        }
    }
}

function showPlayer(id: number | undefined): void {
    if (id) openPlayer(id);
}
