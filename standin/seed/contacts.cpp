#include <QFile>

#include "standin/world.h"

namespace standin {

namespace {

struct Contact {
  const char* name;
  const char* account;  // whose number it is; empty: somebody who isn't here yet
  const char *phone, *email;
};

constexpr Contact contacts[] = {
    {"Emma Wells", "emma", "", ""},
    {"Noah (climbing)", "noah", "", ""},
    {"Tina 赵婷", "tina", "", ""},
    {"小阮", "ruan", "", ""},
    {"Ma (coffee)", "ma", "", ""},
    {"Anna Berg", "", "139-0000-1201", "anna.berg@example.org"},
    {"Ben Carter", "", "139-0000-1202", ""},
    {"Dr. Lewis", "", "", "lewis@example.org"},
    {"Grandma", "", "139-0000-1203", ""},
    {"Zoe Martin", "", "139-0000-1204", "zoe@example.org"},
    {"李老师", "", "139-0000-1205", "li@example.org"},
    {"王阿姨", "", "139-0000-1206", ""},
};

}  // namespace

void layOutContacts(World& world) {
  QFile file(world.options.folder + "/contacts.vcf");
  if (!file.open(QFile::WriteOnly)) return;
  for (const Contact& contact : contacts) {
    const QString phone = *contact.account ? world.database.text("select phone from people where account = ?",
                                                                 {QString(contact.account)})
                                           : QString(contact.phone);
    QString card = QString("BEGIN:VCARD\r\nVERSION:3.0\r\nFN:%1\r\n").arg(contact.name);
    if (!phone.isEmpty()) card += "TEL;TYPE=CELL:" + phone + "\r\n";
    if (*contact.email) card += QString("EMAIL:") + contact.email + "\r\n";
    file.write((card + "END:VCARD\r\n").toUtf8());
  }
}

}  // namespace standin
