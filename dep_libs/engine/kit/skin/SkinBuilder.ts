import { Rectangle } from '../../base/geometry';
import { getClass, type Maker } from '../../base/registry';
import { reportOnce } from '../../base/report';
import { DisplayObjectContainer } from '../../display/DisplayObjectContainer';
import type { DisplayObject } from '../../display/DisplayObject';
import { ArrayCollection } from '../lists/ArrayCollection';
import { PathBinding } from './PathBinding';
import { Skin, type Override, type SkinClass } from './Skin';
import { SHORT_TYPES, type BindingRecord, type ElementRecord, type SkinMap, type SkinRecord, type StateRecord } from './skinRecord';
import { findSkin, registerSkin, skinPaths } from './skinRegistry';

/** A class by its short code, its name in the kit's name space (which the program's own components share) or its full name. */
export function findType(name: string): Maker | undefined {
    name = SHORT_TYPES[name] ?? name;
    if (name.startsWith('tween.')) name = name.slice(6);
    if (name.includes('.')) return findSkin(name) ?? getClass(name);
    return getClass(`vq.engine.${name}`) ?? getClass(`vq.game.${name}`) ?? getClass(`vq.core.${name}`);
}

/** "x,y,width,height" */
export function parseRectangle(text: string): Rectangle {
    const [x, y, w, h] = String(text).split(',').map(Number);
    return new Rectangle(x || 0, y || 0, w || 0, h || 0);
}

/** Makes skins from their records. */
export class SkinBuilder {
    /** Every record by the full name of its skin. */
    readonly json: SkinMap = {};
    /** Record of the skin that is being filled, its full name and the instance. */
    skinClass: SkinRecord = { $sC: '' };
    target: any = null;
    private skinName = '';
    private objects: Record<string, any> = {};
    /** What may name skins that come later in the same file. */
    private deferred: [object: any, key: string, value: unknown][] = [];

    /** Makes and registers the classes of a map; returns them by their names. */
    parseSkinMap(map: SkinMap): Record<string, SkinClass> {
        const made: Record<string, SkinClass> = {};
        for (const [name, record] of Object.entries(map)) {
            if (!record) continue;
            const type = this.generateSkinClass(record, name, SHORT_TYPES[record.$sC] ?? record.$sC);
            if (!type || !registerSkin(name, type)) continue;
            this.json[name] = record;
            made[name] = type;
            if (record.$path) skinPaths[record.$path] = type;
        }
        return made;
    }

    /** A class whose instances are filled from the record; none without a record or a known base. */
    generateSkinClass(record: SkinRecord | null | undefined, name: string, baseName: string): SkinClass | null {
        if (!record) return null;
        const Base = findType(baseName) as SkinClass | undefined;
        if (!Base) {
            reportOnce(`${name}: there is no class "${baseName}" to build on.`);
            return null;
        }
        const builder = this;
        return class extends Base {
            constructor() {
                super();
                builder.fill(record!, name, this);
            }
        };
    }

    /** Fills a new instance from the record of that name. */
    create(name: string, instance: object): void {
        const record = this.json[name];
        if (record) this.fill(record, name, instance);
    }

    private fill(record: SkinRecord, name: string, instance: any): void {
        // Building an inner component may build its skin on the way.
        const before = [this.skinClass, this.skinName, this.target, this.objects, this.deferred] as const;
        const objects: Record<string, any> = instance instanceof Skin ? instance._objects : Object.create(null);
        [this.skinClass, this.skinName, this.target, this.objects, this.deferred] = [record, name, instance, objects, []];
        try {
            if (record.$bs) this.fillObject(record.$bs, instance);
            const parts = record.$sP ?? [];
            for (const id of parts) this.get(id);
            for (const b of record.$b ?? []) this.bind(b);
            for (const [object, key, value] of this.deferred) object[key] = value;
            if (instance instanceof Skin) {
                instance.skinParts = parts;
                for (const [state, changes] of Object.entries(record.$s ?? {})) instance._overrides.set(state, this.overrides(changes));
            } else
                for (const id of parts)
                    Object.defineProperty(instance, id, { value: objects[id], writable: true, enumerable: true, configurable: true });
        } finally {
            [this.skinClass, this.skinName, this.target, this.objects, this.deferred] = before;
        }
    }

    /** The object of an id, built when it is not there yet. */
    private get(id: string): any {
        return this.objects[id] ?? this.build(id);
    }

    private build(id: string): any {
        const element = this.skinClass[id] as ElementRecord | undefined;
        if (!element || id[0] === '$') {
            reportOnce(`${this.skinName}: there is no element "${id}".`);
            return undefined;
        }
        const type = element.$t as string;
        if (type === 'Object') {
            const { $t, ...values } = element;
            return (this.objects[id] = values);
        }
        if (type === 'tween.TweenItem' || type === 'TweenItem') return this.createGrelmTweenItem(id);
        let Type = findType(type);
        if (!Type) {
            reportOnce(`${this.skinName}: "${id}" is of an unknown class "${type}".`);
            Type = findType('Component')!;
        }
        const object = (this.objects[id] = new Type());
        return this.addCommonProperty(id, object);
    }

    /** Gives a new object what its record says. */
    addCommonProperty(id: string, object: any): any {
        this.fillObject(this.skinClass[id], object);
        // Without a name of its own a component wears its class's skin from the start, so that its parts can be used.
        if (!this.skinClass[id].skinName) object._ensureSkin?.();
        return object;
    }

    private fillObject(element: ElementRecord, object: any): void {
        for (const key in element) {
            const value = element[key];
            switch (key) {
                case '$t':
                case '$eleC':
                case '$sId':
                    break;
                case 'layout':
                case 'viewport':
                    object[key] = this.get(value);
                    break;
                case 'mask':
                    object.mask = this.objects[value] ?? null;
                    break;
                case 'scale9Grid':
                    object.scale9Grid = parseRectangle(value);
                    break;
                case 'skinName':
                case 'itemRendererSkinName':
                    this.deferred.push([object, key, value]);
                    break;
                case 'dataProvider':
                    object.dataProvider = new ArrayCollection(Array.isArray(value) ? value : value.source);
                    break;
                case 'items':
                    object.items = (value as string[]).map(i => this.get(i));
                    break;
                default:
                    object[key] = value;
            }
        }
        const content = element.$eleC as string[] | undefined;
        if (content?.length) object.elementsContent = content.map(i => this.get(i)).filter(Boolean);
        if (element.$sId) for (const id of element.$sId as string[]) this.get(id);
    }

    /** An item of a tween group with its steps. */
    createGrelmTweenItem(id: string): any {
        const item: any = (this.objects[id] = new (findType('TweenItem')!)());
        for (const [key, value] of Object.entries(this.skinClass[id] as ElementRecord)) {
            if (key === '$t' || key === 'target') continue;
            if (key === 'paths') item.paths = (value as string[]).map(step => this.createTweenStep(step));
            else item[key] = key === 'props' ? this.get(value) : value;
        }
        return item;
    }

    private createTweenStep(id: string): any {
        const { $t, props, ...rest } = this.skinClass[id] as ElementRecord;
        return (this.objects[id] = { ...rest, isSet: $t.endsWith('Set'), props: props ? this.get(props) : {} });
    }

    private bind({ $bt, $bp, $bd, $bc = $bd.map((_, i) => i) }: BindingRecord): void {
        const target = $bt ? this.get($bt) : this.target;
        if (!target) return;
        const isPart = (i: number) => !String($bd[i]).includes('.') && $bd[i] !== 'hostComponent';
        if ($bc.every(isPart)) {
            const values = $bd.map((p, i) => ($bc.includes(i) ? this.get(String(p)) : p));
            target[$bp] = values.length === 1 ? values[0] : values.join('');
            return;
        }
        const objects = this.objects;
        this.target._bindings?.push(new PathBinding(target, $bp, $bd, $bc, name => objects[name]));
    }

    private overrides(state: StateRecord): Override[] {
        return [
            ...(state.$saI ?? []).map(a => new AddItem(a.target, a.property, a.position, a.relativeTo)),
            ...(state.$ssP ?? []).map(
                p => new SetProperty(p.target, p.name, p.name === 'scale9Grid' ? parseRectangle(p.value as string) : p.value, p.$bd, p.$bc),
            ),
        ];
    }
}

class AddItem implements Override {
    constructor(
        private target: string,
        private owner: string,
        private position: number,
        private before: string,
    ) {}

    apply(skin: Skin): void {
        const owner: DisplayObject | null = this.owner ? skin._objects[this.owner] : skin.hostComponent,
            item = skin._objects[this.target];
        if (!item || !(owner instanceof DisplayObjectContainer)) return;
        const next = this.position === 2 ? owner.getChildIndex(skin._objects[this.before]) : -1;
        owner.addChildAt(item, this.position === 0 ? 0 : next >= 0 ? next : owner.numChildren);
    }

    remove(skin: Skin): void {
        const item = skin._objects[this.target] as DisplayObject | undefined;
        item?.parent?.removeChild(item);
    }
}

class SetProperty implements Override {
    private old: unknown;
    private binding: PathBinding | null = null;

    constructor(
        private target: string,
        private name: string,
        private value: unknown,
        private pieces?: unknown[],
        private paths: number[] = [],
    ) {}

    apply(skin: Skin): void {
        const target = this.target ? skin._objects[this.target] : skin;
        if (!target) return;
        // The size that was asked for, not the one that the layout gave.
        this.old = this.name === 'width' ? target._width : this.name === 'height' ? target._height : target[this.name];
        if (this.pieces) {
            this.binding = new PathBinding(target, this.name, this.pieces, this.paths, name => skin._objects[name]);
            skin._bindings.push(this.binding);
            this.binding.follow(skin._host, skin._host?._onStage);
        } else target[this.name] = this.value;
    }

    remove(skin: Skin): void {
        const target = this.target ? skin._objects[this.target] : skin;
        if (!target) return;
        if (this.binding) {
            skin._bindings.splice(skin._bindings.indexOf(this.binding), 1);
            this.binding.follow(null);
        }
        target[this.name] = this.old;
    }
}

export const skinBuilder = new SkinBuilder();
