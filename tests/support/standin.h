#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QProcess>
#include <QRandomGenerator>
#include <QTemporaryDir>

namespace support {

/// A server of its own for a test, on a free port and with a fresh folder. Everybody's password is "quarvo1";
/// "lin" has the fullest account.
class Standin {
 public:
  Standin();
  ~Standin();

  QString url(const QString& path = "/vellic/quarvo/vellic/index.php") const { return root + path; }

  QString contacts() const { return folder.filePath("contacts.vcf"); }  // an address book that fits its people

  /// Gone and back again at the same address, with all it knew.
  void stop();
  void start();

  /// Chance, for the faults and for what a test does itself. A test that throws dice says so in its name ("Dice"):
  /// a loss that it finds once is a fault, so ./test doesn't let it try again. DICE=N throws those of a failed
  /// run.
  const quint32 seed;
  QRandomGenerator dice;

  /// What goes wrong: {"command": "v2_event_list", "do": "refuse", "times": 1}. standin/README.md lists all.
  int fault(const QJsonObject& fault);
  void mend(int id = 0);  // 0: everything

  /// Somebody does something now: {"who": "mei", "do": "like", "post": "12"}.
  QJsonObject act(const QJsonObject& what);

  /// The commands received so far, oldest first: cmd, data, json (as it came) and files (their types).
  QList<QJsonObject> received(const QString& command = {});
  void forget();  // begins the list anew
  void reset();   // begins everything anew

  /// Sends a command as a client would, and waits. For what a test must know from the server's side.
  /// Files, by their types such as "image/jpeg", make it an upload.
  QJsonValue ask(const QString& command, const QJsonObject& data = {}, const QString& sid = {},
                 const QMap<QByteArray, QByteArray>& files = {});
  QString login(const QString& account = "lin");  // a session id for ask()

 private:
  QJsonValue control(const QString& path, const QJsonObject& body = {});

  QTemporaryDir folder;
  QProcess process;
  QString root;
  int port = 0;
};

}  // namespace support
