const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// A browser reads what stands in brackets once. All else it skips first, and reads again when it runs.
config.transformer.minifierConfig.output.wrap_func_args = true;
config.transformer.minifierPath = require.resolve('./minifier.js');

// `npm run dev`: the development server answers as the practice back office, too.
if (process.env.PRACTICE) {
  const tsx = require('tsx/cjs/api');
  const { openOffice } = tsx.require('./backoffice/office.ts', __filename);
  const { reply, signInLinks } = tsx.require('./backoffice/http.ts', __filename);
  const office = openOffice();
  console.log(`Practice businesses:\n${signInLinks(office, 'http://localhost:8081')}\n`);
  config.server.enhanceMiddleware = metro => (request, response, next) =>
    request.method === 'POST' && /^\/(api|start|web)\//.test(request.url)
      ? reply(office, request, response)
      : metro(request, response, next);
}

module.exports = config;
