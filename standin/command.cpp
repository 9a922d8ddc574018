#include "standin/command.h"

#include "standin/phrasebook.h"

namespace standin {

static QString asText(const QJsonValue& value) {
  switch (value.type()) {
    case QJsonValue::Bool:
      return value.toBool() ? "true" : "false";
    case QJsonValue::Double:
      return QString::number(value.toDouble(), 'g', 15);
    default:
      return value.toString();
  }
}

QString Asked::text(const char* key) const { return asText(data.value(QLatin1String(key))); }

QString Asked::first(std::initializer_list<const char*> keys) const {
  for (const char* key : keys)
    if (const QString found = text(key); !found.isEmpty()) return found;
  return {};
}

QStringList Asked::list(const char* key) const {
  QStringList texts;
  for (const QJsonValue& each : data.value(QLatin1String(key)).toArray()) texts << asText(each);
  return texts;
}

QString Asked::say(const char* english, const char* chinese) const {
  return QString::fromUtf8(readsEnglish() ? english : chinese);
}

const File* Asked::file(const char* kind) const {
  for (const File& file : files)
    if (file.type.startsWith(kind)) return &file;
  return nullptr;
}

/// Clients read texts only, in their language: a number or a flag becomes one, wherever it stands.
static QJsonValue inTexts(const Asked& asked, const QJsonValue& value) {
  if (value.isObject()) {
    QJsonObject texts = value.toObject();
    for (auto each = texts.begin(); each != texts.end(); ++each) each.value() = inTexts(asked, each.value());
    return texts;
  }
  if (value.isArray()) {
    QJsonArray texts = value.toArray();
    for (auto each = texts.begin(); each != texts.end(); ++each) *each = inTexts(asked, *each);
    return texts;
  }
  QString text = asText(value);
  if (asked.readsEnglish()) text = inEnglish(text);
  return text.replace("{root}", asked.world.root);
}

Answer done(const QJsonValue& data) { return {{"rsp", "1"}, {"data", data}, {"msg", ""}}; }
Answer refused(const QString& message) { return {{"rsp", "0"}, {"data", QJsonObject()}, {"msg", message}}; }

Answer loggedOut(const QString& message) {
  Answer no = refused(message);
  no["code"] = "000001";
  return no;
}

void keepReport(const Asked& asked, const char* kind, const QString& content) {
  asked.db().add("reports",
                 {{"person", asked.me}, {"kind", kind}, {"content", content}, {"at", asked.world.now()}});
}

static const Commands& commands() {
  static const Commands all = [] {
    Commands joined;
    for (const Commands* topic :
         {&accountCommands, &profileCommands, &peopleCommands, &postCommands, &commentCommands, &messageCommands,
          &placeCommands, &squareCommands, &shopCommands})
      joined.insert(*topic);
    return joined;
  }();
  return all;
}

/// What is a list comes as one, and nothing else does. An empty text is an empty list.
static bool isWellFormed(const QJsonObject& data) {
  static const QStringList lists{"connect_list", "emails",   "is_need_filtrate", "is_need_get",
                                 "list",         "phone_no", "request"};
  for (auto each = data.begin(); each != data.end(); ++each)
    if (each.value() != "" && each.value().isArray() != lists.contains(each.key())) return false;
  return true;
}

Answer answer(Asked asked) {
  if (asked.readsEnglish()) asked.data = asWritten(QJsonValue(asked.data)).toObject();
  const auto command = commands().constFind(asked.command);
  if (command == commands().cend())
    return refused(asked.say("This is not something the server knows.", "服务器不认识这个请求"));
  if (!isWellFormed(asked.data))
    return refused(asked.say("The server expects this in another form.", "请求的格式不对"));
  if (command->who == Command::Member && asked.me.isEmpty())
    return loggedOut(asked.say("Please log in first.", "请先登录"));

  Database::Transaction change(asked.db());
  const Answer answer = command->handler(asked);
  change.keep();
  return inTexts(asked, answer).toObject();
}

}  // namespace standin
