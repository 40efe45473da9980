// Empty answers to the requests of features that are not built yet. A feature takes its lines out when it brings its own rules.
import { MsgBuddy, MsgChat, MsgML, MsgML2, MsgQOLM, MsgVX2, MsgVX4 } from '#game';
import { MsgBuddy, MsgCard2, MsgChat, MsgML2, MsgQOLM, MsgVX2, MsgVX4 } from '#game';
import { MsgGuild } from '#late';
import { on } from '../game/answers';
import { body } from '../game/Connection';

/** For requests whose reply the client doesn't read yet. */
const ignore = () => {};

on(MsgBuddy.QueryRandBuddyReq, c =>
    c.send(
        MsgBuddy,
        22,
        0,
        body(() => {}),
    ),
);
on(MsgChat.GetOfflineMsgReq, c => c.send(MsgChat, 9));
on(MsgML2.QueryDicePos, ignore);
on(MsgML2.GetWorldExp, ignore);
on(MsgQOLM.querySecretBossHpReq, ignore);
on(MsgVX2.TimeLimitActListReq, ignore);
on(MsgVX4.AskMergeSwjlGetFlagReq, ignore);
on(MsgML.createBuildCoop, ignore);
on(MsgCard2.CreateQueryRankInfo, (c, rankType) => c.send(MsgCard2, 215, rankType, -1, 0, 0, 0, []));
on(MsgGuild.QueryDailyActiveReq, ignore);
on(MsgGuild.CreateGetActiveGiftReq, ignore);
