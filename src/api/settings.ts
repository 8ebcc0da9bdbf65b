/** Settings of a build. Give another value in the environment of the build command. */

export const isWeb = typeof document !== 'undefined';

export const settings = {
  /** A browser page talks to the server that served it; a phone needs an address. */
  serverUrl: process.env.EXPO_PUBLIC_SERVER_URL ?? (isWeb ? '' : 'http://localhost:8080'),
  communityUrl: process.env.EXPO_PUBLIC_COMMUNITY_URL ?? (isWeb ? '' : 'http://localhost:8080'),
  webDomain: process.env.EXPO_PUBLIC_WEB_DOMAIN ?? 'pelivox.example',
  signUpUrl: process.env.EXPO_PUBLIC_SIGN_UP_URL ?? 'https://pelivox.example/start',
  demo: {
    business: process.env.EXPO_PUBLIC_DEMO_BUSINESS ?? 'demo',
    login: process.env.EXPO_PUBLIC_DEMO_LOGIN ?? 'demo',
    password: process.env.EXPO_PUBLIC_DEMO_PASSWORD ?? 'demo',
  },
};
