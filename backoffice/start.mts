import { signInLinks } from './http';
import { serve } from './server';

const { url, office } = await serve(Number(process.env.PORT || 8080), 'dist');

console.log(`
Pelivox runs at ${url}

Sign in as the owner of a practice business:
${signInLinks(office, url)}

Press Ctrl+C to stop.`);
