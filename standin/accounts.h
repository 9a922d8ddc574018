#pragma once

#include "standin/world.h"

/// Accounts of outside services. The first log-in makes one; who has an account of that name here proves with
/// the same password that both are theirs.
namespace standin {

struct Outside {
  QString service, account;
  QString token;        // what clients keep in the password's place
  QString person;       // whose it is; empty: nobody's yet
  bool linked = false;  // logs in without a question
};

Outside outsideLogin(World&, const QString& service, const QString& account,
                     const QString& password);  // empty: refused
Outside outsideByToken(World&, const QString& service, const QString& account, const QString& token);
void link(World&, const Outside&, const QString& person);
QString newPerson(World&, const QString& account, const QString& name, const QString& secret, bool complete);

}  // namespace standin
