const minify = require('metro-minify-terser');

/** Short names in the same order in every file, also for what all files are given: alike code packs better. */
const LETTERS = 'etnrisoaulcdhpfmgvbyxwkjqzETNRISOAULCDHPFMGVBYXWKJQZ';
const get = n => LETTERS[n % 52] + (Math.floor(n / 52) || '');

module.exports = options => {
  options.config.mangle.nth_identifier = { get };
  return minify({ ...options, reserved: [] });
};
