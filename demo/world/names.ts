export type Name = { native: string; latin: string };
export type Locale = 'en' | 'de' | 'ar' | 'ko' | 'pt';

export const NAMES: Record<Locale, Record<'f' | 'm' | 'surnames', Name[]>> = {
  en: {
    f: read('Amara, Beatrice, Chloe, Deepa, Esther, Freya, Grace, Hannah, Imogen, Jess, Kezia, Zoë'),
    m: read('Adeyemi, Ben, Callum, Dev, Eoin, Finlay, George, Haroon, Isaac, Jonah, Luke, Rhys'),
    surnames: read(
      "Adeleke, Ashworth, Begum, Bramley, Chaudhry, Drummond, Ellery, O'Connell, Fairweather, " +
        'Gethin, Hollis, Iqbal, Jarvis, Kapoor, Lockwood, Marsh, Nkemelu, Pemberton-Shaw, Quigley, ' +
        'Rook, Sandhu, Thackeray, Underhill, Wren',
    ),
  },
  de: {
    f: read('Anke, Birgit, Clara, Dilek, Elif, Frieda, Greta, Heike, Ines, Johanna, Käthe, Svenja'),
    m: read('Anton, Bastian, Cem, Detlef, Emil, Falk, Georg, Hannes, Ibrahim, Jörg, Konrad, Uwe'),
    surnames: read(
      'Albrecht, Böhm, Çelik, Dreyer, Eichhorn, Förster, Groß, Hartwig, Issel, Jansen, Kühn, Lorenz, ' +
        'Mühlbauer, Nowak, Oelze, Pohl, Quandt, Reuter, Schönfeld, Thiele, von Uhlen, Wiesner, Yılmaz, ' +
        'Zander',
    ),
  },
  ar: {
    f: read(
      'آمنة/amna, بسمة/basma, دانة/dana, هند/hind, جميلة/jamila, مريم/maryam, نورة/noura, ريم/reem, ' +
        'سلمى/salma, Priya/priya, Marisol/marisol',
    ),
    m: read(
      'عمر/omar, بدر/badr, فيصل/faisal, حمد/hamad, خالد/khalid, ماجد/majid, راشد/rashid, سيف/saif, ' +
        'يوسف/yousef, Arjun/arjun, Paolo/paolo',
    ),
    surnames: read(
      'المنصوري/almansoori, الشامسي/alshamsi, البلوشي/albalushi, الكعبي/alkaabi, النعيمي/alnuaimi, ' +
        'المهيري/almheiri, حداد/haddad, خوري/khoury, Menon/menon, Santos/santos, درويش/darwish, ' +
        'سليمان/suleiman',
    ),
  },
  ko: {
    f: read(
      '지우/jiwoo, 하은/haeun, 수빈/subin, 예린/yerin, 민지/minji, 채원/chaewon, 은서/eunseo, 나래/narae',
    ),
    m: read(
      '민준/minjun, 도윤/doyun, 시우/siwoo, 현우/hyunwoo, 준서/junseo, 태오/taeo, 건우/gunwoo, 재윤/jaeyun',
    ),
    surnames: read(
      '이/lee, 박/park, 최/choi, 정/jung, 강/kang, 조/cho, 윤/yoon, 장/jang, 임/lim, 한/han, 남궁/namgung',
    ),
  },
  pt: {
    f: read('Ana Clara, Bruna, Iara, Luíza'),
    m: read('Davi, Heitor, João Pedro, Otávio'),
    surnames: read('Almeida, Bittencourt, dos Anjos, Figueiredo, Guimarães, Nakamura'),
  },
};

export const ABOUT: Record<Locale, readonly string[]> = {
  en: [
    'Accountant for people who are afraid of accountants.',
    'Sound designer. If you heard a door in a radio play lately, it may have been mine.',
    'Writing a book about bridges. Fourth year. Do not ask.',
    'Two-person law firm, the other half is usually in court.\nHappy to read your lease over lunch.',
    'Illustrator, 34, Hackney. Find my work at https://mail.example/prints and say hello!',
    'Product manager by day, five-a-side goalkeeper on Tuesdays. #football',
    'Building software for allotment societies 🥕',
    'Translator: French, Portuguese, bureaucratic English.',
  ],
  de: [
    'Übersetzerin für Technisches. Gebrauchsanweisungen sind auch Literatur.',
    'Statiker. Ja, das hält.',
    'Wir bauen Lastenräder um, die andere kaputt gefahren haben.',
    'Freie Lektorin, 41, Kreuzberg. Kommas gegen Kaffee.',
    'Filmton und Geräusche. Meistens im Hinterhaus, meistens mit Kopfhörern.',
    'Zwei Tage die Woche hier, sonst im Zug nach Leipzig.',
  ],
  ar: [
    'مهندسة معمارية، أبحث عن الظل في المدن الحارة.',
    'أكتب عن الطعام وأطبخ أكثر مما أكتب.',
    'محاسب قانوني، والقهوة عليّ.',
    'Logistics for small exporters. Ask me about customs forms.',
    'مصورة أفراح وأعراس، متاحة أيام الأسبوع.',
  ],
  ko: [
    '책 표지를 디자인합니다.',
    '작은 게임을 만드는 개발자예요. 테스트해 주실 분 환영!',
    '한영 번역가. 목요일에는 옥상에 있어요.',
    '도자기와 데이터 분석을 같이 합니다.',
  ],
  pt: ['Arquiteta de jardins pequenos.', 'Faço podcasts sobre rios.'],
};

/** Where the Latin letters can't be derived, they follow the name after a slash. */
function read(names: string): Name[] {
  return names.split(', ').map((name) => {
    const [native = '', latin = native] = name.split('/');
    return {
      native,
      latin: latin
        .toLowerCase()
        .replaceAll('ß', 'ss')
        .normalize('NFD')
        .replace(/[^a-z]/g, ''),
    };
  });
}
