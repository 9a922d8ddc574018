#pragma once

namespace shell {

void getQuick();  // a moment later: fresh texts to comment with, and the user signed in anew without a word

}  // namespace shell
