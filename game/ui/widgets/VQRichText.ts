import { Label } from '#engine';

/** A label whose text may hold the codes of pictures, such as #12#. */
export class VQRichText extends Label {
    /** The text in the pieces that appear one by one when it is written out: letters, and codes as a whole. */
    static split(text: string): string[] {
        const units: string[] = [];
        let open = -1;
        for (let i = 0; i < text.length; i++) {
            if (text[i] !== '#') {
                if (open < 0) units.push(text[i]!);
                continue;
            }
            const code = open < 0 ? '' : text.slice(open + 1, i);
            if (code && !isNaN(Number(code))) {
                units.push(text.slice(open, i + 1));
                open = -1;
                continue;
            }
            if (open >= 0) units.push(...text.slice(open, i));
            open = i;
        }
        if (open >= 0) units.push(text.slice(open));
        return units;
    }
}
