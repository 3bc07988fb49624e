// How a file is drawn.

const SHOWN_IMAGES = ['image/png', 'image/jpeg', 'image/gif', 'image/webp', 'image/avif'];

/** The app can draw it as a picture. */
export const isShownImage = (contentType: string) => SHOWN_IMAGES.includes(contentType);

/** The short word on a file's chip: "PDF", "GZ", "FILE". */
export const fileKind = (name: string) => /[^]\.([a-z\d]{1,5})$/i.exec(name)?.[1]?.toUpperCase() ?? 'FILE';
