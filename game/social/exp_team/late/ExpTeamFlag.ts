import { Ins } from '#core';
import {
    ATTR,
    CHANNEL,
    ChatInfoMgr,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_CHAT_LINE,
    EVT_EXP_TEAM_CHAT_READ,
    EVT_EXP_TEAM_INVITATIONS,
    EVT_EXP_TEAM_ROLLS,
    EVT_EXP_TEAM_SKILLS,
    EVT_EXP_TEAM_SPEED_UPS,
    EXP_TEAM_DOT,
    FLAG,
    FlagBase,
    type FlagTriggers,
} from '#game';
import { ExpTeamMgr } from '#late';

/** The player may join an experience team, or do something in his own. */
export class ExpTeamFlag extends FlagBase {
    static get Ins(): ExpTeamFlag {
        return Ins(ExpTeamFlag);
    }

    override flagID = FLAG.expTeam;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level],
            events: [
                ...[EVT_EXP_TEAM, EVT_EXP_TEAM_INVITATIONS, EVT_EXP_TEAM_ROLLS, EVT_EXP_TEAM_SKILLS, EVT_EXP_TEAM_SPEED_UPS],
                ...[EVT_EXP_TEAM_CHAT_LINE, EVT_EXP_TEAM_CHAT_READ],
            ],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const team = ExpTeamMgr.Ins;
        if (!team.isOpen()) return;
        this.Set(!team.hasTeam() && team.hasInvitation(), EXP_TEAM_DOT.invitation);
        this.Set(team.hasFreeSpdUp(), EXP_TEAM_DOT.speedUp);
        this.Set(team.hasTeam() && ChatInfoMgr.Ins.hasUnseen(CHANNEL.experienceTeam), EXP_TEAM_DOT.chat);
        this.Set(team.canRoll(), EXP_TEAM_DOT.roll);
        this.Set(team.canReqGetLimitStatus(), EXP_TEAM_DOT.limitSkill);
    }
}
