import { ATTR, INVITE_RANK } from '#game';
import { MsgQOLM } from '#late';
import { command, on } from '../../game/answers';
import { WEEKDAY } from '../../game/Clock';
import { bindByCode, codeOf, invitedThisWeek } from '../../game/invitations';
import { findPeople } from '../../game/people';
import { payRankAwards, ranking } from '../../game/rankings';
import { attr, setAttr } from '../../game/role';
import { daily } from '../../game/schedule';
import { sayToServer } from '../../game/talk';

on(MsgQOLM.SetInvitee, bindByCode);
on(MsgQOLM.QueryUserCodeReq, c => c.send(MsgQOLM, 207, attr(c, ATTR.isInviter) ? codeOf(c.role.id) : ''));

ranking(INVITE_RANK, player => (player.role ? invitedThisWeek(player.role) : Math.max(0, Math.floor((player.level - 150) / 4))));
// The activity's clock ends three hours before the week.
daily('21:00', r => payRankAwards(r, INVITE_RANK, '邀請排行', '本週的邀請排行'), [WEEKDAY.sunday]);

/** Somebody says his invitation code in the chat. */
command('code', c => {
    const [somebody] = findPeople(c, { online: true }, 1);
    sayToServer(c, somebody, `我的邀請碼是 ${codeOf(somebody.id)}，一起來玩吧！`);
});

/** The player registers as an inviter, as a share does. */
command('inviter', c => setAttr(c, ATTR.isInviter, 1));
