#pragma once

#include "standin/database.h"
#include "standin/media.h"
#include "standin/pictures.h"

namespace standin {

struct Options {
  QString folder;
  QString passwordKey;   // clients encipher passwords with it
  QString made;          // where cuts, melodies and films are kept once they are made; other servers may share it
  quint32 seed;          // of the dice that faults throw
  bool isAlive = false;  // others notice whoever is there
};

/// Everything the network knows: its database and its files. Filled when the folder is empty.
class World {
 public:
  explicit World(const Options&);

  void reset();  // back to the first day
  qint64 now() const;
  QString address(const QString& path) const { return root + path; }

  const Options options;
  Database database;
  Pictures pictures;
  Media media;
  QString root;  // such as http://127.0.0.1:8080
};

/// How a date is written in replies.
QString dateText(qint64 seconds);

void seed(World&);

/// An address book for the client, contacts.vcf: some in it are people of this network, the others can be invited.
void layOutContacts(World&);

}  // namespace standin
