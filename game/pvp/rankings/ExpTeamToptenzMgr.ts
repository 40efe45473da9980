import { Ins, Observer } from '#core';
import {
    _MAX_NAMESIZE,
    ELITE_FIRST_MAP,
    EVT_ELITE_COPY_PROGRESS,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_TOP,
    EVT_RELOGIN,
    ExpTeamTopHeader,
    ExpTeamToptenzInfo,
    MsgCard3,
    RANK_TYPE,
} from '#game';

/** How many teams are listed. */
export const ELITE_TEAMS = 20;

/** The stage of an elite copy's map, from 1; 0 for none. */
export const eliteStage = (map: number): number => (map ? map - ELITE_FIRST_MAP + 1 : 0);

const header = () => ExpTeamTopHeader.of({ nUserPos: -1 });

/** Top list of the experience teams, by how far they have come in the elite copy. */
export class ExpTeamToptenzMgr {
    static get Ins(): ExpTeamToptenzMgr {
        return Ins(ExpTeamToptenzMgr);
    }

    /** The list may have changed since it was asked for. */
    CheckUpd = true;
    private header = header();
    private toptenzInfo: ExpTeamToptenzInfo[] = [];

    constructor() {
        for (const event of [EVT_EXP_TEAM, EVT_ELITE_COPY_PROGRESS]) Observer.addEventListener(event, () => (this.CheckUpd = true));
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.ParseExpTeamToptenzInfoStart(header());
            this.CheckUpd = true;
        });
    }

    /** Asks for the list, if it may have changed. */
    ask(): void {
        if (this.CheckUpd) MsgCard3.ExpTeamToptenzInfoReq(RANK_TYPE.experienceTeams, 0, ELITE_TEAMS - 1).send();
    }

    ParseExpTeamToptenzInfoStart(start: ExpTeamTopHeader): void {
        this.header = start;
        this.toptenzInfo = [];
    }

    ParseExpTeamToptenzInfo(team: ExpTeamToptenzInfo): void {
        this.toptenzInfo.push(team);
    }

    /** The whole list has come. */
    onEnd(): void {
        this.CheckUpd = false;
        Observer.dispatchEvent(EVT_EXP_TEAM_TOP);
    }

    GetExpTeamToptenzInfo(): readonly ExpTeamToptenzInfo[] {
        return this.toptenzInfo;
    }

    /** The player's team: its place from 1 and its best stage, 0 for none. */
    get UserPos(): number {
        return Math.max(0, this.header.nUserPos + 1);
    }
    get PosValve(): number {
        return eliteStage(this.header.nPosValve);
    }

    /** How many teams are ranked. */
    get ToptenzRecNum(): number {
        return this.header.n32ToptenzRecNum;
    }
}
