export * from './console';
export * from './report';
