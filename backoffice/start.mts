/*
 * Starts the server, then prints its address and the sign-in links for the office that it returns.
 */
import { signInLinks } from './http';
import { serve } from './server';

const port = Number(process.env.PORT || 8080);
const { url, office } = await serve(port, 'dist', process.env.HOST).catch(error => {
  // Only a taken port gets advice; other failures stay visible.
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Try another one: PORT=${port + 1} npm start`);
  process.exit(1);
});

console.log(`
Pelivox runs at ${url}

Sign in as the owner of a practice business:
${signInLinks(office, url)}

Press Ctrl+C to stop.`);
