#pragma once

#include <QList>
#include <QString>

/// What the network is filled with at its first start.
namespace standin::texts {

struct City {
  const char *country, *province, *name;
  double lat, lon;
};
struct Person {
  const char *account, *name, *pinyin;
  char gender;
  int city;
  char badge;
  const char* about;
};
struct Spot {
  int city;
  const char* name;
  double lat, lon;
};
struct Photograph {
  const char *file, *subject;  // below /usr/share, as Debian's packages install them
};
struct Caption {
  const char* subject;  // what a photograph must show for it; "": any
  const char* text;
};

struct Effect {
  const char *id, *english, *chinese;
  const char* text;  // what its package says of it, but for the names
};

extern const QList<Effect> effects;       // the market's filters; the client has others
extern const QList<Effect> stickerPacks;  // and its stickers and watermarks
extern const QList<City> cities;
extern const QList<Person> people;
extern const QList<Spot> spots;
extern const QList<Caption> captions;
extern const QList<const char*> remarks;       // comments
extern const QList<const char*> answers;       // to any message
extern const QList<QList<const char*>> talks;  // conversations, the two taking turns
extern const QList<const char*> topics;

extern const QList<Photograph> photographs;

}  // namespace standin::texts
