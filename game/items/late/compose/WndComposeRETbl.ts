import type { Group } from '#engine';
import { Ins } from '#core';
import { partN } from '#game';
import { WndComposeTbl, type RecipeGroup } from '#late';
import type { ItemComposeSkin } from '#types';

/** The plain recipe page: every recipe whatever the level and day, one at a time, and no notice of the product. No entry leads to it. */
export class WndComposeRETbl extends WndComposeTbl {
    static override get Ins(): WndComposeRETbl {
        return Ins(WndComposeRETbl);
    }

    override toggle(group: RecipeGroup): void {
        group.isOpen = !group.isOpen;
        this.Refresh();
    }

    protected override groups(): RecipeGroup[] {
        return this.allGroups();
    }

    protected override most(): number {
        return Math.min(1, super.most());
    }

    protected override effectSteps(skin: ItemComposeSkin): [Group | undefined, string][][] {
        return [
            [[skin.ani0, 'ronghe'], ...[1, 2, 3, 4].map((slot): [Group | undefined, string] => [partN(skin, 'ani', slot), 'ronghe_2'])],
        ];
    }

    protected override announce(): void {}
}
