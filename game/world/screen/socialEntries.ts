import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    BIND_INVITEE_MAX_LEV,
    BIND_INVITEE_MIN_LEV,
    Config,
    DxtMgr,
    EVT_ACHIEVE_PROGRESS,
    EVT_ENVELOPE_COUNTS,
    EVT_ENVELOPE_RAIN,
    EVT_EXP_TEAM,
    EVT_EXP_TEAM_SKILLS,
    EVT_SERVER_ENVELOPE_GONE,
    EVT_SERVER_ENVELOPES,
    EVT_VIDEO_AD,
    EXP_TEAM_CFG,
    EXP_TEAM_DOT,
    FLAG,
    GOAL,
    guidePassed,
    ITEM,
    KestrumShareMgr,
    LINK_INVITE_AWARD_LEV,
    ownAttr,
    RewardVideoMgr,
    s_achieve,
    SHARE_CATEGORY,
    ShareMgr,
    ui,
    WND,
    type EntryRows,
} from '#game';
import type { BattleChatSkin } from '#types';

/** Kinds of an experience team's skills. */
const SPEED_UP_SKILL = 1,
    LIMIT_SKILL = 2;

/** What other players bring: red envelopes, shares, invitations and the experience team's skills; and the two climbs. */
export function socialEntries(): EntryRows<BattleChatSkin> {
    const invited = () => s_achieve.Ins.QueryItemByAchieveType(GOAL.friendBound),
        canClaim = () => !!invited()?.CanGet();
    const isClimbing = () => BattleMgr.Ins.curMapData?.activity_type === ACT_TYPE.climbing;
    return {
        bt_hb: {
            wnd: WND.envelopeList,
            shows: () => guidePassed() && !!ui.callInsFn('HBdropMgr', 'getTotalHBArr')?.length,
            lit: () => !!ui.callInsFn('HBdropMgr', 'canGrab'),
            on: {
                events: [EVT_SERVER_ENVELOPES, EVT_SERVER_ENVELOPE_GONE, EVT_ENVELOPE_COUNTS],
                attrs: [ATTR.vipLevel, ITEM.serverEnvelopeTicket],
            },
        },
        hby: {
            wnd: WND.envelopeRain,
            shows: () => guidePassed() && !!ui.callInsFn('HbyDataMgr', 'isRaining'),
            left: () => ui.callInsFn('HbyDataMgr', 'getLeftTime') ?? 0,
            pulse: true,
            on: { events: [EVT_ENVELOPE_RAIN, EVT_ENVELOPE_COUNTS] },
        },
        share: {
            wnd: WND.firstShare,
            shows: () => guidePassed() && Config.OPEN_SHARE && !!s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.firstShare),
            lit: () => s_achieve.Ins.CanGet(SHARE_CATEGORY.firstShare),
            on: { events: [EVT_ACHIEVE_PROGRESS] },
        },
        kx_share: {
            wnd: WND.brandShareHub,
            shows: () => guidePassed() && KestrumShareMgr.Ins.canShowEntry(),
            dots: [FLAG.kestrumShare],
        },
        jlsp: {
            wnd: WND.rewardedAdvert,
            shows: () => RewardVideoMgr.Ins.canShowAdEntry(),
            lit: () => RewardVideoMgr.Ins.getCDTime() <= 0,
            on: { events: [EVT_VIDEO_AD] },
        },
        cwmiyou: {
            wnd: WND.inviteBinding,
            shows() {
                const level = ownAttr(ATTR.level),
                    isBound = !!ownAttr(ATTR.isInvitee) || !!ownAttr(ATTR.isInviter);
                if (!invited() || !Config.canShowCwmiyou() || Config.isTrelk4WXLogin() || level < BIND_INVITEE_MIN_LEV) return false;
                return canClaim() || (!ShareMgr.Ins.isShowShareLink() && !isBound && level <= BIND_INVITEE_MAX_LEV);
            },
            lit: () => canClaim() && (!ShareMgr.Ins.isShowShareLink() || ownAttr(ATTR.level) >= LINK_INVITE_AWARD_LEV),
            on: { attrs: [ATTR.isInvitee, ATTR.isInviter], achievements: [GOAL.friendBound] },
        },
        bt_world: {
            wnd: WND.experienceTeamSkillTip,
            shows: () => !!ui.callInsFn('ExpTeamMgr', 'getSkillInfo', SPEED_UP_SKILL)?.isValid,
            tap: () => ui.callInsFn('ExpTeamMgr', 'openSkillTip', SPEED_UP_SKILL, EXP_TEAM_CFG.skill.spdup_skill, true),
            on: { events: [EVT_EXP_TEAM_SKILLS] },
        },
        bt_team: {
            wnd: WND.experienceTeamLimitSkill,
            shows: () =>
                !!ui.callInsFn('ExpTeamMgr', 'canReqGetLimitStatus') || !!ui.callInsFn('ExpTeamMgr', 'getSkillInfo', LIMIT_SKILL)?.isValid,
            dots: [[FLAG.expTeam, EXP_TEAM_DOT.limitSkill]],
            on: { events: [EVT_EXP_TEAM, EVT_EXP_TEAM_SKILLS] },
        },
        bt_invite_code: {
            wnd: WND.enterInviteCode,
            shows: () =>
                guidePassed() &&
                ownAttr(ATTR.level) >= BIND_INVITEE_MIN_LEV &&
                !ShareMgr.Ins.isShowShareLink() &&
                !!ui.callInsFn('InviteCodeMgr', 'isShow'),
            on: { attrs: [ATTR.isInvitee, ATTR.isInviter] },
        },
        zs: { shows: () => DxtMgr.Ins.isShown(1) && !isClimbing(), tap: () => DxtMgr.Ins.reqEnter(1) },
        sw: { shows: () => DxtMgr.Ins.isShown(2) && !isClimbing(), tap: () => DxtMgr.Ins.reqEnter(2) },
    };
}
