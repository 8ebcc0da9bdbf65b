/*
 * Draws lines with the browser's own SVG, hidden from screen readers.
 */
import type { SVGProps } from 'react';

export const Svg = (props: SVGProps<SVGSVGElement>) => <svg aria-hidden {...props} />;
export const Path = (props: SVGProps<SVGPathElement>) => <path {...props} />;
