/** A page of plain lines as a PDF document. */
export function pdf(lines: string[]) {
  // Characters outside printable ASCII become "?", then backslashes and parentheses are escaped,
  // since bare ones could end the PDF string early: "Pay (net)" turns into "(Pay \(net\)) Tj T*".
  const text = lines
    .map(line => `(${line.replace(/[^ -~]/g, '?').replace(/[\\()]/g, '\\$&')}) Tj T*`)
    .join('\n');
  const content = `BT /F1 11 Tf 17 TL 60 780 Td\n${text}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Courier >>',
  ];
  let document = '%PDF-1.4\n';
  const places = objects.map((object, i) => {
    // The cross-reference table needs byte offsets. The length in characters serves because the
    // text is pure ASCII by now.
    const place = document.length;
    document += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`;
  const end = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${document.length}\n%%EOF`;
  return Buffer.from(document + table + end).toString('base64');
}
