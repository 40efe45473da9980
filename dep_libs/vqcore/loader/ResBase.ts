/** Gets files the way that a browser does. */
export class ResBase {}
