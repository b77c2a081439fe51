export type AppOrigin = () => string;

export const appOrigin: AppOrigin = () => window.location.origin;
