#pragma once

/// Questions that the program asks by itself, each no oftener than it should.
namespace shell {

void checkToUpGrade();  // after a login: the newer version that the session knows of, once a day
void getUpgrade();      // asks the server for one

void askForRating();  // of whoever has used the client for a day; a refusal counts for a week

}  // namespace shell
