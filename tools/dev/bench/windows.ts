import { frameLoop, player } from '#engine';
import { Ins, UIBase, UIMgr, WND_INFO } from '#core';
import { race, typical, type Times } from './race';
import { plainCopy, renderer, settle, showAt, until } from './stage';

const ID = 9001;

class WndBench extends UIBase<any> {
    static get Ins(): WndBench {
        return Ins(WndBench);
    }
}

/** A window of some 40 buttons is opened again, beside a finished picture of it that is put on the screen. */
export async function windows(): Promise<Times> {
    const { stage } = player,
        mgr = UIMgr.Ins;
    WND_INFO[ID] = { cls: WndBench, skin: 'galleryButtonsSkin' };
    showAt(180);
    mgr.OpenWindow(ID);
    await until(() => mgr.IsWndVisible(ID));
    frameLoop.step();
    const { plain } = plainCopy(mgr.QuerySkin(ID)!._node);
    mgr.CloseWindow(ID);

    let late = 0;
    const times = race(
        () => {
            mgr.OpenWindow(ID);
            frameLoop.step();
            if (!mgr.IsWndVisible(ID)) late++;
        },
        () => {
            stage._node.addChild(plain);
            renderer().render({ container: stage._node });
        },
        () => {
            mgr.CloseWindow(ID);
            plain.removeFromParent();
            frameLoop.step();
            settle();
        },
    );
    const anew: number[] = [];
    for (let i = 0; i < 40; i++) {
        mgr.CloseAllWindow(false, true);
        const from = performance.now();
        mgr.OpenWindow(ID);
        frameLoop.step();
        anew.push(performance.now() - from);
        settle();
    }
    mgr.CloseAllWindow(false, true);
    return {
        ...times,
        note: `${late ? `${late} times it was late` : 'always there in its first frame'}; made anew ${typical(anew).toFixed(1)} ms`,
    };
}
