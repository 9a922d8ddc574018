#pragma once

#include <QJsonObject>
#include <QString>

/// A person in a list of follows, fans, neighbours or invitations. Replies name the same thing in several
/// ways; texts that rows join into lines are empty rather than null when missing.
struct PeopleDataObject {
  PeopleDataObject() = default;
  explicit PeopleDataObject(const QJsonObject&);

  QString nameGenderAge() const;  // what is known of them, in a line
  QString howFar() const;         // with its unit; empty: unknown
  double getContentHeightForMode() const { return 60; }

  QString userId;
  QString disName;
  QString thumbnailURL;
  QString distance;  // whole metres; "-1": unknown
  QString locDesc;
  QString isFollow;
  QString gender;
  QString age;
  QString lat;
  QString lon;
  QString viewedTime;
  QString isVip;
  QString is_Organization;
  QString super_star;
  QString isOnLine;
  QString picture_count;
  QString fans_count;
  QString realName;
  QString display_name_pinyin;
  QString recommend_reason;
};

QString genderName(const QString& gender);  // the server's word in the user's language; empty: unknown
