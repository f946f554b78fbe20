const files = import.meta.glob<string>('./articles/*.md', {
  query: '?raw',
  import: 'default',
  eager: true,
});

const BROKEN_PICTURE = 'data:image/png;base64,AAAA';

/** One of the app's own pictures, at an address that a browser finds. */
export const ownPicture = (name: string) =>
  new URL(`images/${name}.svg`, globalThis.document?.baseURI ?? 'http://localhost/').href;

/** Each file begins with lines of what its article is called, belongs to and shows. */
export const articles = Object.values(files).map((file, index) => {
  const end = file.indexOf('\n\n');
  const facts = new Map(
    Array.from(file.slice(0, end).matchAll(/^(\w+): (.*)$/gm), ([, name, value = '']) => [
      name,
      value,
    ]),
  );
  const fact = (name: string) => facts.get(name) ?? '';
  const text = file
    .slice(end)
    .trim()
    .replace(/picture:(\w+)/g, (_, name) => ownPicture(name));
  const parts = Array.from({ length: Number(fact('repeat') || 1) }, (_, part) =>
    text.replaceAll('{n}', `${part + 1}`),
  );
  return {
    ID: index + 1,
    CreatedAt: new Date(Date.now() - (index * 40 + 3) * 3_600_000).toISOString(),
    Title: fact('title'),
    Brief: fact('brief'),
    HeadImg: fact('picture') ? ownPicture(fact('picture')) : BROKEN_PICTURE,
    Views: 1200 - index * 90,
    Likes: index * 90,
    CategoryID: Number(fact('category')),
    MdContent: parts.join('\n\n'),
  };
});
