import { Ins, UIMgr } from '#core';
import { DEPTH, GMPkFormationMgr, TROOP, TRUP_TYPE2FORM_TYPES, ui, WND } from '#game';
import {
    FamilyRaceMgr,
    KFBattleMgr,
    PEEK_SHEET,
    TROOP_OVERVIEW,
    WndTroopPeekBase,
    type FamilyFortInfo,
    type SingleTrupGloryFormation,
} from '#late';

const TEAMS = [0, 1, 2];

/** The defender's teams beside the player's own, before an attack on a fort of the rival. */
export class WndFamilyRaceUnitsPeek extends WndTroopPeekBase {
    static get Ins(): WndFamilyRaceUnitsPeek {
        return Ins(WndFamilyRaceUnitsPeek);
    }
    static wnd = { id: WND.guildRacePeek, skin: 'TroopPeekSkin', zVal: DEPTH.guildRaceRounds, need_black: true };

    protected override readonly troop = TROOP.guildRace;
    private fortID = 0;
    private starNum = 0;

    /** @param stars that the attack aims at; 0 on a ruin */
    openFor(fort: number, stars: number, isPreview = false, sheet = PEEK_SHEET.rival): void {
        if (!FamilyRaceMgr.Ins.getFortInfo(false, fort)) return;
        this.fortID = fort;
        this.starNum = stars;
        this.isPreview = isPreview;
        this.curSheet = sheet;
        UIMgr.Ins.OpenWindow(WND.guildRacePeek);
    }

    private get fort(): FamilyFortInfo | undefined {
        return FamilyRaceMgr.Ins.getFortInfo(false, this.fortID);
    }

    protected override get rival() {
        const { fort } = this;
        if (!fort) return undefined;
        // The details that come with the forts lack the frames.
        const known = (!fort.isRobot && KFBattleMgr.Ins.checkUserDetailInfo(fort.UID)) || fort.checkUserInfo();
        return known ? { ...known, idRole: fort.isRobot ? 0 : fort.UID } : undefined;
    }

    protected override rivalTeams(): (SingleTrupGloryFormation | undefined)[] {
        return TEAMS.map(team => this.fort?.getForm(team));
    }

    protected override askForRival(): void {
        const { fort } = this;
        if (fort && !fort.isRobot) for (const team of TEAMS) KFBattleMgr.Ins.reqKFFormationInfo(fort.UID, TROOP.guildRace, team + 1);
    }

    protected override fight(): void {
        // Heroes alone would only waste an attack.
        if (!TRUP_TYPE2FORM_TYPES[this.troop]!.some(type => GMPkFormationMgr.Ins.checkSetPos(type)))
            return ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, this.troop);
        if (FamilyRaceMgr.Ins.reqFight(this.fortID, this.starNum)) this.SimpleClose();
    }
}
