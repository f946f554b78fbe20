export const SplashPage = () => null;
