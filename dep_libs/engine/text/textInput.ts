import type { DisplayObject } from '../display/DisplayObject';
import type { DisplayObjectContainer } from '../display/DisplayObjectContainer';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { capabilities } from '../host/capabilities';
import { player } from '../host/Player';
import { frameLoop } from '../time/FrameLoop';
import { hostBaseline } from './fonts';
import { baselineOf, lineHeight } from './layoutText';
import type { TextField } from './TextField';
import { cssColor } from './TextStyle';

/** The keyboard of a phone takes this long to leave; the screen is measured afterwards. */
const KEYBOARD_LEAVES = 300;

/** The fields that a finger could tap, in the order of their window. */
function fieldsInReach(stage: Stage): TextField[] {
    const fields: TextField[] = [];
    const search = (object: DisplayObject) => {
        if (!object._visible) return;
        if ((object as TextField)._isInput) {
            const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
            // A tap on its frame counts, too.
            for (let hit: DisplayObject | null = stage.hitTest(x, y); hit; hit = hit._parent)
                if (hit === object || hit === object._parent) return void fields.push(object as TextField);
        }
        for (const child of (object as Partial<DisplayObjectContainer>).children ?? []) search(child);
    };
    search(stage);
    return fields;
}

/**
 * Typing: one element of the page lies over the field that has the focus, in its place and look, so that every input
 * method of the host works. The field itself draws nothing meanwhile.
 */
class TextInputHost {
    /** The field that has the focus. */
    field: TextField | null = null;

    private element: HTMLInputElement | HTMLTextAreaElement | null = null;
    private stage: Stage | null = null;
    private place = '';
    private pageWidth = 0;
    /** An input method holds letters that are not chosen yet. */
    private composing = false;
    private leaving: ReturnType<typeof setTimeout> | undefined;

    open(field: TextField): void {
        if (this.field === field) {
            this.element?.focus();
            return;
        }
        if (this.field) this.close(this.field);
        clearTimeout(this.leaving);
        this.field = field;
        player.isTyping = true;
        this.stage = field._stage!;
        this.stage.addEventListener(TouchEvent.END, this.touchedElsewhere, this, true);
        if (player.canvas) this.show(field, player.canvas);
        field._redraw();
        field.dispatchEventWith(Event.FOCUS_IN);
    }

    close(field: TextField): void {
        if (this.field !== field) return;
        const element = this.element;
        // Phones hold whole words as not chosen yet; they count as typed.
        this.composing = false;
        if (element) this.take(element);
        if (this.field !== field) return;
        this.field = this.element = null;
        this.stage?.removeEventListener(TouchEvent.END, this.touchedElsewhere, this, true);
        frameLoop.stopTick(this.follow, this);
        element?.blur();
        element?.remove();
        if (element && capabilities.isMobile) this.leaving = setTimeout(() => player.endTyping(), KEYBOARD_LEAVES);
        else player.endTyping();
        field._redraw();
        field.dispatchEventWith(Event.FOCUS_OUT);
    }

    /** Whether the page's element shows the field's text at present; an empty one lets the prompt through. */
    covers(field: TextField): boolean {
        return this.field === field && !!this.element?.value;
    }

    /** The program has changed the text that is being typed. */
    textSet(field: TextField): void {
        const element = this.element;
        if (this.field === field && element && !this.composing && element.value !== field._text) element.value = field._text;
    }

    private show(field: TextField, canvas: HTMLCanvasElement): void {
        const element = (this.element = document.createElement(field._manyLines ? 'textarea' : 'input'));
        if (element instanceof HTMLInputElement) element.type = field._password ? 'password' : 'text';
        element.value = field._text;
        element.autocomplete = 'off';
        element.spellcheck = false;
        element.setAttribute('autocapitalize', 'off');
        element.lang = 'zh-Hant';
        this.place = '';
        this.pageWidth = innerWidth;
        this.follow();
        canvas.parentElement!.append(element);
        element.addEventListener('input', () => this.typed(element));
        element.addEventListener('compositionstart', () => {
            this.composing = true;
        });
        element.addEventListener('compositionend', () => {
            this.composing = false;
            this.typed(element);
        });
        element.addEventListener('blur', () => {
            // The page itself lost the focus; it gives it back to the element when it returns.
            if (this.element === element && document.hasFocus()) this.close(field);
        });
        element.addEventListener('keydown', e => {
            const { key, shiftKey } = e as KeyboardEvent;
            if (this.composing) return;
            if (key === 'Enter' && !field._manyLines && capabilities.isMobile) setTimeout(() => this.close(field), 0);
            if (key !== 'Tab') return;
            // The page has nothing else that could take the focus.
            e.preventDefault();
            const fields = fieldsInReach(field._stage!),
                at = fields.indexOf(field) + (shiftKey ? -1 : 1);
            fields.at(at % fields.length)?.setFocus();
        });
        element.focus({ preventScroll: true });
        if (capabilities.isMobile) {
            setTimeout(() => {
                if (this.element === element) element.scrollIntoView({ block: 'center' });
            }, 200);
        }
        frameLoop.startTick(this.follow, this);
    }

    private typed(element: HTMLInputElement | HTMLTextAreaElement): void {
        if (this.element !== element) return;
        this.take(element);
        this.field?._redraw();
    }

    /** Hands what was typed to the field. */
    private take(element: HTMLInputElement | HTMLTextAreaElement): void {
        const field = this.field;
        if (!field || this.composing || element.value === field._text) return;
        const max = field._maxChars;
        // Half of a letter that takes two units is not kept.
        if (max > 0 && element.value.length > max) element.value = element.value.slice(0, max).replace(/[\uD800-\uDBFF]$/, '');
        if (element.value === field._text) return;
        field._setText(element.value);
        field.dispatchEventWith(Event.CHANGE);
    }

    private touchedElsewhere(event: TouchEvent): void {
        if (this.field && event.target !== this.field) this.close(this.field);
    }

    /** Keeps the element exactly over the field. */
    private follow(): void {
        const field = this.field,
            element = this.element,
            canvas = player.canvas;
        if (!field || !element || !canvas || !field._stage) return;
        for (let p: DisplayObject | null = field; p; p = p._parent) if (!p._visible) return this.close(field);
        // A keyboard takes height only: the device was turned, and the game must be laid out anew.
        if (innerWidth !== this.pageWidth) return this.close(field);
        const look = field._look(),
            many = field._manyLines,
            own = lineHeight(look.size);
        // A single line gets more height, or the element would cut off the ends of its letters.
        const line = many ? own + field._lineSpacing : own * 1.5;
        const font = look.font.replace('px ', `px/${line}px `),
            top = (many ? 0 : field._firstLineY(own)) + baselineOf(look.size) - hostBaseline(font);
        const m = field.getStageMatrix(),
            s = field._stage._node.scale,
            canvasStyle = canvas.style;
        const place =
            `position:absolute;left:${canvasStyle.left};top:${canvasStyle.top};transform-origin:0 0;` +
            `transform:${canvasStyle.transform} scale(${s.x},${s.y}) matrix(${m.a},${m.b},${m.c},${m.d},${m.tx},${m.ty}) translate(0,${top}px);` +
            `width:${field._roomX()}px;height:${many ? field._roomY() - top : line}px;` +
            `font:${font};color:${cssColor(look.color)};text-align:${field._align};` +
            'box-sizing:border-box;margin:0;padding:0;border:0;border-radius:0;outline:none;background:none;box-shadow:none;appearance:none;-webkit-appearance:none;' +
            'resize:none;letter-spacing:0;text-rendering:geometricPrecision;user-select:text;-webkit-user-select:text';
        if (place !== this.place) element.style.cssText = this.place = place;
    }
}

export const textInput = new TextInputHost();
