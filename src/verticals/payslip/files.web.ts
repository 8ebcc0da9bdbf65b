import type { Sent } from './files';

/** Hands a PDF on by what the browser offers, or puts it among the downloads. */
export async function sharePdf(name: string, base64: string): Promise<Sent> {
  const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0));
  const file = new File([bytes], name, { type: 'application/pdf' });
  if (!navigator.canShare?.({ files: [file] })) return download(file);
  try {
    await navigator.share({ files: [file], title: name });
    return 'Shared';
  } catch (error) {
    // Closing it without a choice is one, too.
    return (error as Error).name === 'AbortError' ? undefined : download(file);
  }
}

function download(file: File): Sent {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return 'Downloaded';
}
