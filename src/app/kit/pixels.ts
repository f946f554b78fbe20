import { options } from 'preact';

/** Numbers that are no lengths. */
const bare = /^--|opacity|flex|order|zIndex|lineHeight|fontWeight|aspectRatio/;

/** Lets numbers in `style` be pixels, which the browser would leave out. */
const { vnode: next } = options;
options.vnode = (vnode) => {
  const { style } = vnode.props as { style?: unknown };
  if (style && typeof style === 'object')
    for (const [key, value] of Object.entries(style))
      if (typeof value === 'number' && !bare.test(key))
        Object.assign(style, { [key]: `${value}px` });
  next?.(vnode);
};
