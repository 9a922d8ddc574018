#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QDir>
#include <QProcess>
#include <QTemporaryDir>
#include <thread>

#include "kit/contacts.h"
#include "kit/crash.h"
#include "kit/database.h"
#include "kit/files.h"
#include "kit/instance.h"
#include "kit/location.h"
#include "kit/outside.h"
#include "kit/photo_album.h"
#include "kit/push.h"

using testing::ElementsAre;

TEST(ServicesContacts, ReadsCardsOfEveryAge) {
  const auto people = kit::readVCards(
      "BEGIN:VCARD\r\nVERSION:3.0\r\nN:Li;Mei;;Dr.;\r\nitem1.TEL;TYPE=CELL:+86 10 1234\r\nTEL:5\r\n"
      "EMAIL;TYPE=HOME:mei@exam\r\n ple.org\r\nEND:VCARD\r\n"
      "BEGIN:VCARD\nVERSION:2.1\nFN;CHARSET=UTF-8;ENCODING=QUOTED-PRINTABLE:=E6=9D=8E=\n=E5=A8=9C\nEND:VCARD\n"
      "BEGIN:VCARD\nVERSION:4.0\nFN:Anna\\, the 2nd\nTEL;VALUE=uri:tel:+49-1\nEND:VCARD\nnonsense");
  ASSERT_EQ(people.size(), 3);
  EXPECT_EQ(people[0].name, "Dr. Mei Li");
  EXPECT_EQ(people[0].phones, (QStringList{"+86 10 1234", "5"}));
  EXPECT_EQ(people[0].emails, QStringList{"mei@example.org"});
  EXPECT_EQ(people[1].name, "李娜");
  EXPECT_EQ(people[2].name, "Anna, the 2nd");
  EXPECT_EQ(people[2].phones, QStringList{"+49-1"});
}

/// As the desktop's programs keep them, in folders of their own.
TEST(ServicesContacts, ComeFromTheDesktopsAddressBooks) {
  const QTemporaryDir home;
  const QByteArray data = qgetenv("XDG_DATA_HOME"), caches = qgetenv("XDG_CACHE_HOME");
  qputenv("XDG_DATA_HOME", home.filePath("data").toUtf8());
  qputenv("XDG_CACHE_HOME", home.filePath("caches").toUtf8());
  const auto card = [](const QString& name) { return QString("BEGIN:VCARD\r\nFN:%1\r\nEND:VCARD").arg(name); };
  QDir().mkpath(home.filePath("data/contacts/mine"));
  kit::writeFile(home.filePath("data/contacts/mine/anna.vcf"), card("Anna").toUtf8());
  {
    kit::Database local(home.filePath("data/evolution/addressbook/system/contacts.db"));
    local.run("create table folders (folder_id text)");
    local.run("insert into folders values ('my \"own\" book')");
    local.run("create table \"my \"\"own\"\" book\" (uid text, vcard text)");
    for (const char* name : {"Anna", "Bob"})
      local.run("insert into \"my \"\"own\"\" book\" values ('1', ?)", {card(name)});
    kit::Database elsewhere(home.filePath("caches/evolution/addressbook/3f/cache.db"));
    elsewhere.run("create table ECacheObjects (ECacheUID text, ECacheOBJ text)");
    elsewhere.run("insert into ECacheObjects values ('1', ?)", {card("Cleo")});
  }
  kit::writeFile(home.filePath("data/evolution/addressbook/broken/contacts.db"), "no database");
  QStringList names;
  for (const kit::Contact& contact : kit::contacts().value_or(QList<kit::Contact>())) names << contact.name;
  EXPECT_EQ(names, QStringList({"Anna", "Bob", "Cleo"}));
  data.isNull() ? qunsetenv("XDG_DATA_HOME") : qputenv("XDG_DATA_HOME", data);
  caches.isNull() ? qunsetenv("XDG_CACHE_HOME") : qputenv("XDG_CACHE_HOME", caches);
}

TEST(ServicesContacts, TheUserMaySayNo) {
  const QTemporaryDir folder;
  kit::setContactsFolder(folder.path());
  kit::writeFile(folder.filePath("all.vcf"), "BEGIN:VCARD\nFN:Zoe\nEND:VCARD\nBEGIN:VCARD\nFN:Adam\nEND:VCARD\n");
  ASSERT_TRUE(kit::contacts());
  EXPECT_EQ(kit::contacts()->value(0).name, "Adam");
  kit::allowContacts(false);
  EXPECT_FALSE(kit::contacts());
  kit::allowContacts(true);
  kit::setContactsFolder({});
}

TEST(ServicesAlbum, WhatIsSavedIsTheNewestPhotograph) {
  const QTemporaryDir folder;
  kit::album::setFolder(folder.path());
  QImage image(20, 10, QImage::Format_RGB32);
  image.fill(Qt::red);
  int saved = 0;
  kit::album::save(image, [&](bool good) { saved = good ? 1 : -1; });
  while (!saved) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  ASSERT_EQ(saved, 1);
  ASSERT_EQ(kit::album::photographs().size(), 1);
  EXPECT_EQ(QImage(kit::album::photographs()[0]).size(), QSize(20, 10));
}

TEST(ServicesLocation, TheScriptIsFollowedUntilStopped) {
  kit::clock::useManual(true);
  std::vector<double> seen;
  kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::vector<QGeoCoordinate>{{1, 5}, {2, 5}}, 1));
  kit::location().on_fix = [&](const QGeoCoordinate& place) {
    seen.push_back(place.latitude());
    if (seen.size() == 3) kit::location().stop();
  };
  kit::location().start();
  kit::clock::advance(10);
  EXPECT_THAT(seen, ElementsAre(1, 2, 2));
  kit::clock::useManual(false);
}

TEST(ServicesOutside, OnlyHarmlessAddressesLeaveTheProgram) {
  QStringList opened;
  kit::outside::setOpener([&](const QUrl& url) {
    opened.append(url.toString(QUrl::FullyEncoded));
    return true;
  });
  for (const char* bad : {"file:///etc/passwd", "javascript:alert(1)", "quarvovellic:user/1", "vnc://x", ""})
    EXPECT_FALSE(kit::outside::open(QUrl(bad))) << bad;
  EXPECT_TRUE(kit::outside::open(QUrl("HTTPS://example.org/a")));
  kit::outside::composeText({"+86 1", "2"}, "a & b?", [](auto sent) { EXPECT_EQ(sent, kit::outside::Sent::Yes); });
  EXPECT_TRUE(kit::outside::composeMail({"a@b.c"}, "x=y", "1+1\n#"));
  EXPECT_EQ(opened, (QStringList{"https://example.org/a", "sms:+86%201,2?body=a%20%26%20b%3F",
                                 "mailto:a@b.c?subject=x%3Dy&body=1%2B1%0A%23"}));
  EXPECT_FALSE(kit::outside::messenger().isInstalled());
}

TEST(ServicesPush, PayloadsReachWhoListens) {
  QString kind, token;
  const auto listening = kit::push::onPush([&](const QJsonObject& payload) { kind = payload["type"].toString(); });
  kit::push::deliver({{"type", "like"}});
  EXPECT_EQ(kind, "like");
  kit::push::setToken("abc");
  kit::push::registerDevice([&](const QString& told) { token = told; });
  while (token.isNull()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  EXPECT_EQ(token, "abc");
}

TEST(ServicesInstance, ASecondStartHandsItsArgumentsToTheFirst) {
  kit::Instance first;
  QStringList called;
  first.on_call = [&](const QStringList& arguments) { called = arguments; };
  ASSERT_TRUE(first.begin({}));
  std::thread second([] { EXPECT_FALSE(kit::Instance().begin({"quarvovellic:user/5", "漢"})); });
  while (called.isEmpty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  second.join();
  EXPECT_EQ(called, (QStringList{"quarvovellic:user/5", "漢"}));
}

TEST(ServicesInstance, AFreedPlaceIsTakenAgain) {
  { ASSERT_TRUE(kit::Instance().begin({})); }
  kit::Instance next;
  EXPECT_TRUE(next.begin({}));
}

TEST(ServicesCrashDeathTest, AnExceptionNobodyCatchesIsReported) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto crash = [] {
    kit::onCrash([](const kit::Crash& crash) {
      fprintf(stderr, "%s|%s|%d\n", qPrintable(crash.name), qPrintable(crash.reason), crash.stack.size() > 3);
    });
    std::thread([] { throw std::out_of_range("too far"); }).join();
  };
  EXPECT_DEATH(crash(), "std::out_of_range.too far.1");
}
