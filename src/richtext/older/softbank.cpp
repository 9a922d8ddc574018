#include "richtext/older/softbank.h"

#include <QHash>

namespace richtext {
namespace {

/// The emoji of each page of private codes, from its first code on. A wide space is a code without an emoji.
struct Page {
  char16_t first;
  const char* emoji;
};
const Page pages[] = {
    {0xE001,
     "👦👧💋👨👩👕👟📷☎📱📠💻👊👍☝✊✌✋🎿⛳🎾⚾🏄⚽🐟🐴🚗⛵✈🚃"
     "🚅❓❗❤💔🕐🕑🕒🕓🕔🕕🕖🕗🕘🕙🕚🕛🌸🔱🌹🎄💍💎🏠⛪🏢🚉⛽🗻🎤"
     "🎥🎵🔑🎷🎸🎺🍴🍸☕🍰🍺⛄☁☀☔🌙🌄👼🐱🐯🐻🐶🐭🐳🐧😊😃😞😠💩"},
    {0xE101,
     "📫📮📩📲😜😍😱😓🐵🐙🐷👽🚀👑💡🍀💏🎁🔫🔍🏃🔨🎆🍁🍂👿👻💀🔥💼"
     "💺🍔⛲⛺♨🎡🎫💿📀📻📼📺👾〽🀄🆚💰🎯🏆🏁🎰🐎🚤🚲🚧🚹🚺🚼💉💤"
     "⚡👠🛀🚽🔊📢🎌🔒🔓🌆🍳📖💱💹📡💪🏦🚥🅿🚏🚻👮🏣🏧🏥🏪🏫🏨🚌🚕"},
    {0xE201,
     "🚶🚢🈁💟✴✳🔞🚭🔰♿📶♥♦♠♣#⃣➿🆕🆙🆒🈶🈚🈷🈸🔴🔲🔳1⃣2⃣3⃣"
     "4⃣5⃣6⃣7⃣8⃣9⃣0⃣🉐🈹🈂🆔🈵🈳🈯🈺👆👇👈👉⬆⬇➡⬅↗↖↘↙▶◀⏩"
     "⏪🔯♈♉♊♋♌♍♎♏♐♑♒♓⛎🔝🆗©®📳📴⚠💁"},
    {0xE301,
     "📝👔🌺🌷🌻💐🌴🌵🚾🎧🍶🍻㊗🚬💊🎈💣🎉✂🎀㊙💽📣👒👗👡👢💄💅💆"
     "💇💈👘👙👜🎬🔔🎶💓💗💘💙💚💛💜✨⭐💨💦⭕❌💢🌟❔❕🍵🍞🍦🍟🍡"
     "🍘🍚🍝🍜🍛🍙🍢🍣🍎🍊🍓🍉🍅🍆🎂🍱🍲"},
    {0xE401,
     "😥😏😔😁😉😣😖😪😝😌😨😷😳😒😰😲😭😂😢☺😄😡😚😘👀👃👂👄🙏👋"
     "👏👌👎👐🙅🙆💑🙇🙌👫👯🏀🏈🎱🏊🚙🚚🚒🚑🚓🎢🚇🚄🎍💝🎎🎓🎒🎏🌂"
     "💒🌊🍧🎇🐚🎐🌀🌾🎃🎑🍃🎅🌅🌇🌃🌈"},
    {0xE501,
     "🏩🎨🎩🏬🏯🏰🎦🏭🗼　🇯🇵🇺🇸🇫🇷🇩🇪🇮🇹🇬🇧🇪🇸🇷🇺🇨🇳🇰🇷👱👲👳👴👵👶👷👸🗽💂"
     "💃🐬🐦🐠🐤🐹🐛🐘🐨🐒🐑🐺🐮🐰🐍🐔🐗🐫🐸🅰🅱🆎🅾👣™"},
};

// Pairs: the form on the right was all that old phones could show.
const QString ideographs =
    "俠侠剝剥啞唖嚙噛囊嚢塡填屛屏屢屡搔掻摑掴攢攅栅柵梎梍"
    "潑溌瀆涜焰焔瘦痩禱祷簞箪繈繦繡繍繫繋腁胼荆荊萊莱蔣蒋"
    "蟬蝉蠟蝋軀躯醬醤醱醗頰頬頹頽顚顛驒騨鷗鴎鹼鹸麴麹麵麺";

using Table = QHash<QString, QString>;

struct Tables {
  Table fromPrivate, toPrivate;

  Tables() {
    for (const Page& page : pages) {
      const QString emoji = QString::fromUtf8(page.emoji);
      char16_t code = page.first;
      for (qsizetype at = 0; at < emoji.size(); ++code) {
        const qsizetype length = lengthAt(emoji, at);
        if (emoji[at] != u'　') add(QString(QChar(code)), emoji.mid(at, length));
        at += length;
      }
    }
    for (qsizetype i = 0; i < ideographs.size(); i += 2) toPrivate[ideographs[i]] = ideographs[i + 1];
  }

  void add(const QString& code, const QString& emoji) {
    fromPrivate[code] = emoji;
    const bool plainSign = emoji == "©" || emoji == "®" || emoji == "™";
    if (!plainSign) toPrivate[emoji] = code;
  }

  /// A key cap is a character and its frame, a flag two letters of two units each.
  static qsizetype lengthAt(const QString& text, qsizetype at) {
    if (!text[at].isHighSurrogate()) return text.mid(at + 1, 1) == QChar(0x20E3) ? 2 : 1;
    const bool flag = text[at] == QChar(0xD83C) && text[at + 1] >= QChar(0xDDE6) && text[at + 1] <= QChar(0xDDFF);
    return flag ? 4 : 2;
  }
};

const Tables& tables() {
  static const Tables made;
  return made;
}

/// Calls `found` with the place and length of each key of the table; it answers whether to look on.
template <class Found>
void scan(const Table& table, const QString& text, Found found) {
  for (qsizetype at = 0; at < text.size();) {
    qsizetype step = 1;
    for (qsizetype length : {4, 2, 1}) {
      if (at + length > text.size()) continue;
      const auto row = table.constFind(text.mid(at, length));
      if (row == table.constEnd()) continue;
      if (!found(at, length, *row)) return;
      step = length;
      break;
    }
    at += step;
  }
}

bool has(const Table& table, const QString& text) {
  bool any = false;
  scan(table, text, [&](auto, auto, auto) { return !(any = true); });
  return any;
}

QString convert(const Table& table, const QString& text) {
  QString result;
  qsizetype done = 0;
  scan(table, text, [&](qsizetype at, qsizetype length, const QString& partner) {
    result += text.mid(done, at - done) + partner;
    done = at + length;
    return true;
  });
  return result + text.mid(done);
}

}  // namespace

bool hasSoftBank(const QString& text) { return has(tables().fromPrivate, text); }
bool hasUniCode6(const QString& text) { return has(tables().toPrivate, text); }
QString convertS2U(const QString& text) { return convert(tables().fromPrivate, text); }
QString convertU2S(const QString& text) { return convert(tables().toPrivate, text); }

}  // namespace richtext
