/** Tells the publisher's logger of something; with the role's data where asked for. @stub platform */
export function vqToRaviLocEvent(_kind: string, _role = false, _data: object | null = null, _ext: object | null = null): void {}

/** Tells the publisher's logger of a step that the player reached. @stub platform */
export function vqToRaviLocTargetEvent(_id: string, _name: string): void {}
