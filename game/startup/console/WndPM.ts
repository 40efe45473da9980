import { Ins, Observer } from '#core';
import { consoleCommands, EVT_ENTER_KEY, MsgTalk, ui, WND, WndBase } from '#game';
import type { PmSkin } from '#types';

/** The hidden console of testers and operators: "/" for the client, "#" for the server, several joined by " & ". */
export class WndPM extends WndBase<PmSkin> {
    static get Ins(): WndPM {
        return Ins(WndPM);
    }
    static wnd = { id: WND.commandConsole, skin: 'pmSkin' };

    readonly funcMap = consoleCommands;

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ENTER_KEY, this.OnPM);
    }

    private OnPM(): void {
        const input = this.curSkin?.txt_cmd;
        if (!ui.IsFocused(input)) return;
        for (const command of ui.GetText(input).split(' & ')) {
            if (command.startsWith('/')) this.DoPM(command);
            // The server decides what this player may do.
            else if (command.startsWith('#')) MsgTalk.createTestTalk(`/${command.slice(1)}`).send();
        }
        ui.SetVal(input, '');
    }

    DoPM(command: string): void {
        const [name, ...parameters] = command.slice(1).split(/[ \t]/);
        if (Object.hasOwn(this.funcMap, name!)) this.funcMap[name!]!(name!, ...parameters);
    }
}
