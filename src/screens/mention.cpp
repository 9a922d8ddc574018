#include "screens/mention.h"

#include "richtext/markup.h"

namespace screens {

QString mentionFor(const kit::TextInput& field, const QString& name) {
  const int at = field.selection().start;
  const bool isBehindWord = at > 0 && field.text()[at - 1].isLetterOrNumber();
  return (isBehindWord ? " @" : "@") + name + ' ';
}

bool keepApart(kit::TextInput& field, const QStringList& picked, int start, int length, const QString& by) {
  const QString before = field.text().left(start);
  const auto endsWith = [&](const QString& mention) { return before.endsWith(mention.trimmed()); };
  if (!richtext::Markup::validAlt('@' + by.left(1)) || std::ranges::none_of(picked, endsWith)) return false;
  field.replace({start, length}, ' ' + by);
  return true;
}

}  // namespace screens
