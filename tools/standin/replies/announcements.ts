import { ACTID2ACTINDEX, ACTID2ACTTYPE, AnnouncedActivity, MsgCard2, MsgH5, MsgML } from '#game';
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

on(MsgH5.CreateActGetReq, (c, step) => {
    const type = ACTID2ACTTYPE(step);
    announced.get(type)?.claim?.(c, ACTID2ACTINDEX(step));
    sendActivityProgress(c, type);
});
