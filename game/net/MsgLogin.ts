import { Message, i32, i64, requests, text, u8 } from '#core';
import { Config, MSG_TYPE, VqConnectServer } from '#game';

const ask = requests(MSG_TYPE.Login);

/** Asks the game server to let an account in. */
export class MsgLogin extends Message {
    static create = ask<[account: number, token: string, codeVer: number, server: number]>(1, i64, text(u8), i32, i32).from(
        (account: number, token: string) => [account, token, Config.CODE_VER, VqConnectServer.Ins.GetSvrID()],
    );
}
