import { AnnouncedActivity, MsgCard2, MsgML } from '#game';
import { announced, sendActivityContent, sendActivityProgress } from '../game/announcements';
import { on } from '../game/answers';
import { atLogin } from '../game/hooks';

atLogin(c =>
    c.send(
        MsgCard2,
        42,
        [...announced.keys()].map(type => AnnouncedActivity.of({ type, version: 1 })),
    ),
);

on(MsgCard2.CreateActContentQuery, sendActivityContent);
on(MsgCard2.CreateActPrgQuery, sendActivityProgress);

on(MsgML.CreateActivityBuyReq, (c, type) => {
    announced.get(type)?.buy?.(c);
    sendActivityProgress(c, type);
});
