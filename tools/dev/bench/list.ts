import { ArrayCollection, Component, frameLoop, player, resources } from '#engine';
import { Lists } from '../../gallery/sheets/Lists';
import { race, type Times } from './race';
import { plainCopy, renderer, settle, showAt, until } from './stage';

/** A list gets 1,000 other items, beside a fresh picture of the rows that it shows. */
export async function list(): Promise<Times> {
    const { stage } = player,
        window = new Component(),
        sheet = new Lists();
    Object.assign(window, { width: 640, height: 1000 });
    sheet.percentWidth = 100;
    window.addChild(sheet);
    stage.addChild(window);
    showAt(180);
    await until(() => !!sheet.parts.list && !resources.queue.running);
    frameLoop.step();
    const { list: rows, strips } = sheet.parts;
    strips.dataProvider = null;
    frameLoop.step();
    let turn = 0;
    const times = race(
        () => {
            turn++;
            rows.dataProvider = new ArrayCollection(Array.from({ length: 1000 }, (_, i) => (i + turn) % 1000));
            frameLoop.step();
        },
        () => {
            const { plain } = plainCopy(rows._node);
            renderer().render({ container: plain });
            plain.destroy({ children: true });
        },
        settle,
    );
    const shown = rows.numChildren;
    stage.removeChild(window);
    return { ...times, note: `${shown} rows exist` };
}
