import { escapeMarkup } from '#engine';
import { i64, push, requests, str, text, u32, u8 } from '#core';
import { _MAX_NAMESIZE, CHANNEL, CHAT_LINE, ChatInfoMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);
const WORDS = text(u8);

/** A line for the experience team, the sender too. */
export const AskExpTeamTalkReq = ask<[line: string]>(216, WORDS);
/** A member has spoken to the experience team: all members hear it, he himself too. */
export const reply216 = push([i64, str(_MAX_NAMESIZE), u8, u32, WORDS], (player, name, vip, look, line) =>
    ChatInfoMgr.Ins.AddChat(name, escapeMarkup(line), vip, CHANNEL.experienceTeam, look, CHAT_LINE.player, { player }),
);
