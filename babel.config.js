module.exports = api => {
  const test = api.env('test');
  return {
    presets: ['babel-preset-expo'],
    // Metro fetches a vertical when it is needed; the tests have them all at hand.
    plugins: test ? ['@babel/plugin-transform-dynamic-import'] : [],
  };
};
