#pragma once

/// Questions that several login pages ask.
namespace login {

void askHowToRecover();  // a new password by e-mail or by phone
void askHowToSignUp();   // the older way; in the English market there is only e-mail

}  // namespace login
