#pragma once

#include <functional>

#include "standin/command.h"

/// What the database holds, as replies show it to the one who asks.
namespace standin {

QString picture(const Asked&, const QString& name, int width, const char* form = "jpg");  // its address
QString clip(const Asked&, const QString& name);  // the address of a sound or film; empty: none
QString metres(double);                           // "350m", "1.2km"

/// `rest` is the query after "from people p" or "from posts o"; its own values are plain "?".
QJsonArray people(const Asked&, const QString& rest, const Values& values = {});
QJsonArray posts(const Asked&, const QString& rest, const Values& values = {});
QJsonObject person(const Asked&, const QString& id);
QJsonObject post(const Asked&, const QString& id);
QJsonObject connections(const Asked&, const QString& person);  // to outside services
QJsonArray services(const Asked&);                             // outside services, and which of them I linked

QJsonArray interests();
QJsonObject quickTexts();  // ready-made comments and tags
QJsonArray hotTags(const Asked&);
QJsonArray ownTags(const Asked&, const char* kind);  // "post" or "square", newest last
QJsonArray activityTags();

/// A page of a list: "list", "total", "since_id" and whether more follow. The cursor is how many came before;
/// a page of posts or comments goes on below the last id instead, so that new ones don't shift it.
using Read = std::function<QJsonArray(int limit, int offset)>;
QJsonObject page(const Asked&, qint64 total, const Read& read, int most = 100);
QJsonObject peoplePage(const Asked&, const QString& rest, const QString& order, const Values& values = {});
QJsonObject postPage(const Asked&, const QString& rest, const Values& values = {});  // newest first
QJsonObject commentPage(const Asked&, const QString& post, int count, qint64 below = 0, int skip = 0);

/// Where the one who asks is: as they say, or else where they live.
struct Place {
  double lat, lon;
  double metresTo(double otherLat, double otherLon) const;
};
Place whereabouts(const Asked&);
QString nearest(const Asked&, const Place&);  // its name in words

/// An order by distance from there, for columns lat and lon of this table.
QString byDistance(const char* table, const Place&);
QString within(const char* table, const Place&, double metres);  // a condition on the same columns

}  // namespace standin
