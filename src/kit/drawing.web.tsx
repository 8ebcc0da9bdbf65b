import type { SVGProps } from 'react';

export const Svg = (props: SVGProps<SVGSVGElement>) => <svg aria-hidden {...props} />;
export const Path = (props: SVGProps<SVGPathElement>) => <path {...props} />;
export const Circle = (props: SVGProps<SVGCircleElement>) => <circle {...props} />;
