import { paidLines } from '../../chatService';
import { pay } from '../../game/items';
import { CHAT_COST_NUM, ITEM, KEEP_OFF } from '#game';
import { MsgChat, MsgGuild, MsgVX } from '#late';
import { on, wordCommand, command } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { friendsDay, friendsOf, isShutOut, sendFriendCounts } from '../../game/friends';
import { memberOf, ownGuild, playingIn, type Guild } from '../../game/guilds';
import { marriageOf, spouseOf } from '../../game/marriage';
import { findPeople } from '../../game/people';
import { findPlayer, isOnline, playerOf, type Player } from '../../game/players';
import { afterRequest, beforeLogin } from '../../game/hooks';
import { keepsOff } from '../../game/role';
import { eachServerMinute } from '../../game/schedule';
import { chatter, phrase } from '../../game/smallTalk';
import { roleState } from '../../game/state';
import { announce, mayTalk, sayToServer } from '../../game/talk';

/** Minutes between two lines that simulated players say by themselves. */
const CHATTER_MINUTES = 4;
const SAID = { delivered: 0, refused: 1, offline: 2, unwanted: 3, shutOut: 4 };

interface Line {
    time: number;
    sender: number;
    text: string;
    ofSpouse?: boolean;
}

/** Lines that came while the player was away. */
const keptLines = roleState('chat', () => [] as Line[]);
/** Lines that were sent to the player since his client's last request: they are lost if his connection was. */
const sentLines = roleState('chatSent', () => [] as Line[]);

afterRequest(c => void sentLines(c).splice(0));
beforeLogin(c => void keptLines(c).push(...sentLines(c).splice(0)));

/** Cuts the connections to the chat of all servers. */
command('cutchat', c => c.standIn.chat.drop());

wordCommand('notice <text>', (c, ...words) => announce(c, words.join(' ')));

eachServerMinute((r, minutes) => {
    const minute = Math.floor(r.now / 60),
        here = findPeople(r, { online: true });
    if (minutes === 1 && minute % CHATTER_MINUTES === 0 && here.length)
        sayToServer(r, here[minute % here.length], chatter(minute / CHATTER_MINUTES));
});

// The guild

function sayToGuild(c: Connection, guild: Guild, sender: Player, text: string): void {
    const job = memberOf(guild, sender.id)?.job ?? 0;
    for (const member of playingIn(c, guild)) member.send(MsgGuild, 250, sender.id, sender.name, sender.vip, sender.look, job, text);
}

on(MsgGuild.CreateGuildTalk, (c, text) => {
    const guild = ownGuild(c);
    if (!guild || !mayTalk(c, text)) return;
    sayToGuild(c, guild, playerOf(c), text);
    const mate = findPeople(c, { online: true }).find(it => memberOf(guild, it.id));
    if (mate) sayToGuild(c, guild, mate, phrase(c.now, text));
});

// All servers

const payLine = (c: Connection) => pay(c, [[ITEM.chatItem, CHAT_COST_NUM]]);

// A line that was paid and got lost needn't be paid again.
on(MsgVX.AskCSBuy, c => {
    paidLines(c).isPaid ||= payLine(c);
});

// Private talk

/** Whether a player hears only his friends, and the other one is none. */
function isStrangerTo({ role }: Player, id: number): boolean {
    return !!role && keepsOff(role, KEEP_OFF.strangers) && !friendsOf(role).followed.includes(id) && spouseOf(role) !== id;
}

/** Why a player may not write to another one; undefined when he may. */
function refusalOf(c: Connection, target: Player | undefined, text: string): number | undefined {
    if (!target || target.id === c.role.id || !mayTalk(c, text)) return SAID.refused;
    if (friendsOf(c).black.includes(target.id)) return SAID.shutOut;
    return isShutOut(target, c.role.id) || isStrangerTo(target, c.role.id) ? SAID.unwanted : undefined;
}

on(MsgChat.Chat, (c, _time, _sender, target, text) => {
    const player = findPlayer(c, target),
        refusal = refusalOf(c, player, text);
    if (!player || refusal) return c.send(MsgChat, 2, refusal ?? SAID.refused);
    if (!isOnline(c, player)) return c.send(MsgChat, 2, SAID.offline);
    if (player.role) {
        player.role.send(MsgChat, 1, c.now, c.role.id, target, text);
        sentLines(player.role).push({ time: c.now, sender: c.role.id, text });
    }
    c.send(MsgChat, 2, SAID.delivered);
    if (!player.role) c.send(MsgChat, 1, c.now, target, c.role.id, phrase(c.now, text));
});

on(MsgChat.SendOfflineMsgReq, (c, target, flag, text) => {
    const player = findPlayer(c, target),
        refusal = refusalOf(c, player, text);
    if (!player || refusal) return c.send(MsgChat, 6, refusal ?? SAID.refused);
    const ofSpouse = !!flag && target === spouseOf(c);
    if (ofSpouse) {
        if (!payLine(c)) return c.send(MsgChat, 6, SAID.refused);
        marriageOf(c).offlineMsgCount++;
    } else {
        friendsDay(c).messages++;
        sendFriendCounts(c);
    }
    if (player.role) {
        keptLines(player.role).push({ time: c.now, sender: c.role.id, text, ofSpouse });
        // The player may have come while the sender was asked.
        if (isOnline(c, player)) sendKept(player.role);
    }
    c.send(MsgChat, 6, SAID.delivered);
});

function sendKept(c: Connection): void {
    for (const { time, sender, text, ofSpouse } of keptLines(c).splice(0)) {
        if (ofSpouse) c.send(MsgChat, 17, text);
        else c.send(MsgChat, 8, time, sender, c.role.id, text);
    }
}

on(MsgChat.GetOfflineMsgReq, c => {
    sendKept(c);
    c.send(MsgChat, 9);
});

// The client expects an answer only for a refusal.
on(MsgChat.SendMarryMsg, (c, _time, _own, mate, text) => {
    const player = findPlayer(c, mate),
        refusal = mate === spouseOf(c) ? refusalOf(c, player, text) : SAID.refused;
    if (!player || refusal) return c.send(MsgChat, 2, refusal ?? SAID.refused);
    if (!isOnline(c, player)) return c.send(MsgChat, 2, SAID.offline);
    if (!payLine(c)) return c.send(MsgChat, 2, SAID.refused);
    if (player.role) {
        player.role.send(MsgChat, 16, c.now, c.role.id, mate, text);
        sentLines(player.role).push({ time: c.now, sender: c.role.id, text, ofSpouse: true });
    }
    if (!player.role) c.send(MsgChat, 16, c.now, mate, c.role.id, phrase(c.now, text));
});

// Reports reach nobody here.
on(MsgChat.ReportADReq, (c, player) => c.send(MsgChat, 11, player, Number(!!findPlayer(c, player))));
