#pragma once

/// Getting in.
namespace login {

/// For a visitor who taps something that needs an account. `top` is where the card lies on the screen.
void askToLogIn(double top = 130);

void openLoginMethods();

}  // namespace login
