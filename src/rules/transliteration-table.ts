/**
 * Letters of other alphabets as people type them in Latin letters: [from, to]. At each place the first pair
 * that fits is used, so letter groups stand before their letters.
 *
 * Only alphabets: a Chinese character or a Korean syllable would become two or three Latin letters, and a
 * search for one would find half the list. Accented Latin letters are missing because accents are removed
 * anyway.
 */
export const transliterationPairs: readonly (readonly [from: string, to: string])[] = [
  // Latin letters that are more than a letter with an accent.
  'ß=ss ẞ=SS æ=ae œ=oe ø=o đ=d ð=d þ=th ł=l ı=i ħ=h ŋ=ng ŧ=t ĸ=k ə=a ĳ=ij ﬁ=fi ﬂ=fl',
  // Phones write the curly apostrophe, keyboards the straight one.
  "’=' ‘=' ʼ='",
  // Cyrillic of all its languages. "ё" is mostly written "е".
  'а=a б=b в=v г=g ґ=g ѓ=g ғ=g д=d ђ=dj е=e ё=e є=ye ә=a ж=zh з=z ѕ=dz и=i і=i ї=yi й=y ј=j к=k ќ=k қ=k л=l',
  'љ=lj м=m н=n њ=nj ң=ng о=o ө=o п=p р=r с=s т=t ћ=c у=u ў=u ү=u ұ=u ф=f х=kh һ=h ц=ts ч=ch',
  'џ=dz ш=sh щ=shch ъ= ы=y ь= э=e ю=yu я=ya',
  // Greek
  'ου=ou ού=ou αυ=av αύ=av ευ=ev εύ=ev γγ=ng α=a ά=a β=v γ=g δ=d ε=e έ=e ζ=z η=i ή=i θ=th ι=i ί=i',
  'ϊ=i ΐ=i κ=k λ=l μ=m ν=n ξ=x ο=o ό=o π=p ρ=r σ=s ς=s τ=t υ=y ύ=y ϋ=y ΰ=y φ=f χ=ch ψ=ps ω=o ώ=o',
  // Arabic, with the letters of Persian and Urdu. People type all forms of alef as one letter.
  'ا=a أ=a إ=a آ=a ٱ=a ء= ؤ=w ئ=y ب=b پ=p ت=t ٹ=t ث=th ج=j چ=ch ح=h خ=kh د=d ڈ=d ذ=dh ر=r ڑ=r ز=z ژ=zh س=s',
  'ش=sh ص=s ض=d ط=t ظ=z ع=a غ=gh ف=f ق=q ك=k ک=k گ=g ل=l م=m ن=n ں=n ه=h ہ=h ھ=h ة=a و=w ي=y ی=y ى=a ے=e ـ=',
  '٠=0 ١=1 ٢=2 ٣=3 ٤=4 ٥=5 ٦=6 ٧=7 ٨=8 ٩=9 ۰=0 ۱=1 ۲=2 ۳=3 ۴=4 ۵=5 ۶=6 ۷=7 ۸=8 ۹=9',
  // Hebrew
  'א=a ב=b ג=g ד=d ה=h ו=v ז=z ח=ch ט=t י=y כ=k ך=k ל=l מ=m ם=m נ=n ן=n ס=s ע=a פ=p ף=f צ=ts ץ=ts ק=k ר=r',
  'ש=sh ת=t',
  // Georgian
  'ა=a ბ=b გ=g დ=d ე=e ვ=v ზ=z თ=t ი=i კ=k ლ=l მ=m ნ=n ო=o პ=p ჟ=zh რ=r ს=s ტ=t უ=u ფ=p ქ=k ღ=gh ყ=q შ=sh',
  'ჩ=ch ც=ts ძ=dz წ=ts ჭ=ch ხ=kh ჯ=j ჰ=h',
  // Armenian
  'ու=u ա=a բ=b գ=g դ=d ե=e զ=z է=e ը=y թ=t ժ=zh ի=i լ=l խ=kh ծ=ts կ=k հ=h ձ=dz ղ=gh ճ=ch մ=m յ=y ն=n շ=sh',
  'ո=o չ=ch պ=p ջ=j ռ=r ս=s վ=v տ=t ր=r ց=ts ւ=v փ=p ք=k օ=o ֆ=f և=ev',
]
  .flatMap((alphabet) => alphabet.split(' ').flatMap(withCapitals))
  .concat(getStyledLetters());

/** "щ=shch" -> щ shch, Щ Shch */
function withCapitals(pair: string): [from: string, to: string][] {
  const [from = '', to = ''] = pair.split('=');
  const capitalized = capitalize(from);
  if (capitalized === from) return [[from, to]];
  const pairs: [string, string][] = [
    [from, to],
    [capitalized, capitalize(to)],
  ];
  const upper = from.toUpperCase();
  return upper === capitalized ? pairs : [...pairs, [upper, to.toUpperCase()]];
}

function capitalize(text: string): string {
  // Some small letters have no capital of their own: "ß" would become "SS".
  const first = text.charAt(0).toUpperCase();
  return first.length > 1 ? text : first + text.slice(1);
}

/**
 * Letters that people paste to stand out, such as "𝗬𝗼𝗴𝗮": Unicode has thirteen styled alphabets in a row.
 */
function getStyledLetters(): [from: string, to: string][] {
  const letters = Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz');
  return Array.from({ length: 13 }, (_, style) =>
    letters.map((letter, index): [string, string] => [
      String.fromCodePoint(0x1d400 + style * letters.length + index),
      letter,
    ]),
  ).flat();
}
