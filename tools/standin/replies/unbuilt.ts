// Empty answers to the requests of features that are not built yet. A feature takes its lines out when it brings its own rules.
import { MsgBuddy, MsgChat } from '#game';
import { on } from '../game/answers';
import { body } from '../game/Connection';

on(MsgBuddy.QueryRandBuddyReq, c =>
    c.send(
        MsgBuddy,
        22,
        0,
        body(() => {}),
    ),
);
on(MsgChat.GetOfflineMsgReq, c => c.send(MsgChat, 9));
