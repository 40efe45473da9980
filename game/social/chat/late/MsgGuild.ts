import { escapeMarkup } from '#engine';
import { i64, push, requests, str, text, u32, u8 } from '#core';
import { _MAX_NAMESIZE, CHANNEL, CHAT_LINE, ChatInfoMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.Guild);
const WORDS = text(u8);

/** A line for the members of the guild, the sender too. */
export const CreateGuildTalk = ask<[line: string]>(250, WORDS);
/** A member has spoken to the guild: all members hear it, he himself too. */
export const reply250 = push([i64, str(_MAX_NAMESIZE), u8, u32, u8, WORDS], (player, name, vip, look, job, line) =>
    ChatInfoMgr.Ins.AddChat(name, escapeMarkup(line), vip, CHANNEL.guild, look, CHAT_LINE.player, { job, player }),
);
