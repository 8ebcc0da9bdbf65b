module.exports = api => {
  const test = api.env('test');
  // The React compiler makes a file half as heavy again. On a poor network that pays only for long lists.
  const web = { 'react-compiler': { sources: ['kit/growing', 'kit/recordList'] } };
  return {
    presets: [['babel-preset-expo', { web }]],
    // Metro fetches a vertical when it is needed; the tests have them all at hand.
    plugins: test ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
