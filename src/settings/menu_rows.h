#pragma once

#include <vector>

/// What the two menus of settings offer.
namespace settings {

struct MenuRow {
  const char *text, *picture;
  void (*open)();
  MenuRow called(const char* other) const { return {other, picture, open}; }  // the menus differ in some words
};
using MenuRows = std::vector<MenuRow>;

extern const MenuRow editor, password, pictures, push, messageRule, accounts, privacy;
extern const MenuRow links, commonSharing, likesSharing;
extern const MenuRow uploads, star, caches, about, feedback, rating, find, leave;

bool hasOwnAccount();  // of the network itself: it has a password to change
bool mayBecomeStar();  // the user isn't one yet

}  // namespace settings
