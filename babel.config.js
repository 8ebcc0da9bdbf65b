module.exports = api => {
  const test = api.env('test');
  // The React compiler makes a file half as heavy again, which doesn't pay on a poor network.
  const web = { 'react-compiler': false };
  return {
    presets: [['babel-preset-expo', { web }]],
    // Metro fetches a vertical when it is needed; the tests have them all at hand.
    plugins: test ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
