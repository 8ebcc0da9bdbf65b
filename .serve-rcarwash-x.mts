/*
 * Starts the backoffice server with a number and a second argument from the command line, then
 * prints its url.
 */
import { serve } from '/work/main/backoffice/server';
const { url } = await serve(Number(process.argv[2]), process.argv[3]!);
console.log(url);
