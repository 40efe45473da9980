import { map } from './land';
import { at, n, path, rect, stroke, svg } from './pen';
import { cloud, dice, halo, pagoda, ridge, sky } from './scenery';

const W = 480, H = 270;

/** A finished drawing inside another one. */
const inset = (drawing: string, x: number, y: number, w: number, h: number) =>
    drawing.replace(/^<svg[^>]*width='(\d+)' height='(\d+)'[^>]*>/,
        (_, dw, dh) => `<svg x='${x}' y='${y}' width='${w}' height='${h}' viewBox='0 0 ${dw} ${dh}'>`);

const ground = (seed: number, base: number, fill: string, edge: string) => ridge(seed, base, 22, fill, stroke(edge, 3), W, H);

/** Views of the chapters that the story passes through, 480 by 270. */
export function places(): Record<string, string> {
    const things = map(), put = (name: string, x: number, foot: number, scale: number) => {
        const [, w, h] = /width='(\d+)' height='(\d+)'/.exec(things[`demo_${name}_png`])!.map(Number);
        return inset(things[`demo_${name}_png`], n(x - w * scale / 2), n(foot - h * scale), n(w * scale), n(h * scale));
    };
    const water = (y: number, color: string) => rect(0, y, W, H - y, 0, color)
        + path(`M30 ${y + 18} q20 -6 40 0 M180 ${y + 30} q24 -7 48 0 M350 ${y + 16} q20 -6 40 0 M90 ${y + 48} q24 -7 48 0 M290 ${y + 54} q24 -7 48 0`, 'none', stroke('#ffffff', 3, .55));
    const roll = dice(7);
    const reeds = Array.from({ length: 46 }, (_, i) => {
        const x = n(roll(0, W)), y = n(roll(232, 276)), h = n(roll(50, 110));
        return path(`M${x} ${y} q${n(roll(-8, 8))} -${n(h / 2)} ${n(roll(-6, 12))} -${h}`, 'none', stroke(i % 2 ? '#b89a4a' : '#8a9a4a', 3.4))
            + at(n(x + 4), n(y - h), path('M-3 4 Q-8 -12 2 -24 Q8 -10 3 4Z', '#f0e2c0'));
    }).join('');
    const stars = Array.from({ length: 60 },
        () => `<circle cx='${n(roll(0, W))}' cy='${n(roll(0, 150))}' r='${n(roll(.6, 1.9))}' fill='#fff' opacity='${n(roll(.4, 1))}'/>`).join('');
    return {
        chapter_1_jpg: svg(W, H, sky(W, H, '#8fd0f6', '#dff3ff', '#fff2d8') + cloud(90, 60, .5, '#ffffff', '#cfe0f6')
            + cloud(390, 84, .42, '#ffffff', '#cfe0f6') + ridge(9, 170, 70, '#a9c8de', '', W, H)
            + water(196, '#5fc0dc') + ground(4, 214, '#7cc75c', '#b4e582') + put('house', 320, 224, .56) + put('cherry', 190, 232, .56)
            + put('lamp', 238, 238, .6) + put('tree', 440, 244, .6) + put('sign', 90, 256, .7)),
        chapter_2_jpg: svg(W, H, sky(W, H, '#f7c98a', '#ffe6bd', '#f6efd8') + halo(360, 90, 130, '#fff3c0', .9)
            + `<circle cx='360' cy='90' r='32' fill='#fffbe6'/>` + ridge(21, 176, 60, '#d9b58a', '', W, H) + water(186, '#8fc4c0') + reeds),
        chapter_3_jpg: svg(W, H, sky(W, H, '#6fb6e8', '#c9ecf6', '#eaf8e0') + ridge(14, 150, 130, '#7fae9a', '', W, H)
            + ridge(33, 200, 110, '#5b9a72', '', W, H) + cloud(130, 92, .5, '#ffffff', '#cfe6ee') + cloud(350, 130, .6, '#ffffff', '#cfe6ee')
            + ground(8, 228, '#7cc75c', '#b4e582') + put('pine', 70, 244, .72) + put('pine', 130, 252, .58) + put('maple', 400, 250, .7)
            + put('rock', 300, 258, .7)
            + path('M150 70 q60 -18 120 0 t110 -4 M60 150 q70 -16 130 0 t120 -2', 'none', stroke('#ffffff', 3, .6))),
        chapter_4_jpg: svg(W, H, sky(W, H, '#1b1f4a', '#43356e', '#a0566a') + stars + path('M330 20 L250 96 L262 100Z', '#fff6c8', "opacity='.9'")
            + path('M420 40 L368 92 L376 95Z', '#fff6c8', "opacity='.75'") + halo(252, 100, 46, '#ffe9a0', .9)
            + ridge(27, 190, 60, '#6a4460', '', W, H) + ground(6, 216, '#8a6248', '#c8946a') + put('rock', 120, 246, .9) + put('rock', 330, 256, 1.1)
            + put('sign', 420, 250, .7)),
        chapter_5_jpg: svg(W, H, sky(W, H, '#10122e', '#27285a', '#4a3a70') + stars + halo(120, 60, 90, '#cfd8ff', .6)
            + `<circle cx='120' cy='60' r='26' fill='#eef0ff'/>` + ridge(9, 190, 90, '#2c2c5c', '', W, H)
            + pagoda(300, 214, .62, '#1a1838', '#ffcf70') + pagoda(400, 222, .42, '#1a1838', '#ffcf70') + ground(12, 222, '#2a3a4a', '#4f6a7a')
            + put('lamp', 220, 250, .7) + put('lamp', 380, 256, .7) + put('pine', 60, 254, .7)),
    };
}
