#pragma once

#include <optional>
#include <vector>

#include "messages/pm_user_db.h"

struct Reply;

/// Sends what the signed-in user writes, one message after the other, in that order. From the moment it is written
/// a message is kept until the server has it, also if the program ends or the answer is lost on its way: then the
/// conversation tells whether it has arrived, before it is sent once more. What got no answer goes out again by
/// itself, what was refused when the user says so. Main thread; `messageNews` tells how it went.
namespace Outbox {

/// Answers with the number that it goes by from now on. A recording is copied before this returns.
UnsentMessage send(UnsentMessage);
void sendAgain(const QString& receiverId, qint64 number);  // one that has failed
void tryAgain();                         // whatever got no answer, now that the server can be reached
void drop(qint64 number);                // the same: it is never sent
void goOn();                             // with what was left when the user was last here
void forget(const QString& receiverId);  // what still waits for them isn't sent any more

}  // namespace Outbox
