import { player } from '#engine';
import { Gallery } from './Gallery';
import { startEngine } from './startEngine';

const container = document.getElementById('stage')!;
const gallery = new Gallery(container);
Object.assign(globalThis, { gallery });
void startEngine(container, () => player.stage.addChild(gallery));
