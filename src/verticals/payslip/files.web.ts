import type { Sent } from './files';

const fileOf = (name: string, base64: string, type: string) =>
  new File([Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))], name, { type });

/** Puts a file among the downloads. */
export async function keepFile(...given: [name: string, base64: string, type: string]) {
  return download(fileOf(...given));
}

function download(file: File): Sent {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return 'Downloaded';
}

/** Hands a file on by what the browser offers, or puts it among the downloads. */
export async function shareFile(
  ...given: [name: string, base64: string, type: string]
): Promise<Sent> {
  const file = fileOf(...given);
  if (!navigator.canShare?.({ files: [file] })) return download(file);
  try {
    await navigator.share({ files: [file], title: file.name });
    return 'Shared';
  } catch (error) {
    // Closing it without a choice is one, too.
    return (error as Error).name === 'AbortError' ? undefined : download(file);
  }
}
