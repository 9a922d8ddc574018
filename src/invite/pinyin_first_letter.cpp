#include "invite/pinyin_first_letter.h"

#include <QCollator>
#include <QHash>

/// In the order of their pinyin, each letter's characters begin with the one below it here.
QChar pinyinFirstLetter(QChar c) {
  static const QString letters = "abcdefghjklmnopqrstwxyz",
                       first = "阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他屲夕丫帀";
  if (c < QChar(0x4E00) || c > QChar(0x9FA5)) return '#';
  static thread_local const QCollator pinyin(QLocale(QLocale::Chinese, QLocale::China));
  const auto next = std::upper_bound(first.begin() + 1, first.end(), c,
                                     [](QChar a, QChar b) { return pinyin.compare(QString(a), QString(b)) < 0; });
  return letters[next - first.begin() - 1];
}

QChar sectionLetter(const QString& name) {
  static const QHash<QChar, char> surnames{{u'曾', 'Z'}, {u'解', 'X'}, {u'仇', 'Q'}, {u'朴', 'P'}, {u'查', 'Z'},
                                           {u'能', 'N'}, {u'乐', 'Y'}, {u'单', 'S'}};  // read differently as such
  if (name.isEmpty()) return '#';
  const QChar c = name[0];
  if (surnames.contains(c)) return surnames[c];
  return (c.unicode() < 128 && c.isLetter() ? c : pinyinFirstLetter(c)).toUpper();
}
