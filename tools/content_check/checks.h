#pragma once

#include "content.h"

// Against the names by which the code in `sources` asks for them.
void CheckAttributes(Content& content, const std::filesystem::path& sources);

// Names what neither the code below `root` nor other content asks for.
void CheckUse(Content& content, const std::filesystem::path& root);

// False: a file is broken. All else that could be said then only follows from it.
bool CheckSyntax(Content& content);

// Each check has a file of its own, and a line in both lists.
void CheckAlbums(Content& content);
void CheckCalendar(Content& content);  // how often events greet a player
void CheckEconomy(Content& content);   // levels, mornings and the reward box
void CheckEventBoards(Content& content);
void CheckEvents(Content& content);
void CheckFirstBoard(Content& content);
void CheckItems(Content& content);
void CheckLessons(Content& content);
void CheckLetters(Content& content);  // that texts need and fonts have
void CheckLists(Content& content);    // of what can be found on a board
void CheckLiveOps(Content& content);
void CheckNames(Content& content);   // of pictures, sounds, texts, skins and styles
void CheckOffers(Content& content);  // of the shop
void CheckOrders(Content& content);
void CheckPlayerTags(Content& content);
void CheckProducts(Content& content);  // of the store
void CheckRaces(Content& content);
void CheckSales(Content& content);  // of single things, in the shop
void CheckStory(Content& content);
void CheckTexts(Content& content);  // of each language that has any
void CheckTown(Content& content);

// What is said of an act whose `view` names no place, or no state of it.
std::string UndefinedRestoration(const std::string& view);

inline void CheckAll(Content& content) {
  // In any order.
  CheckAlbums(content);
  CheckCalendar(content);
  CheckEconomy(content);
  CheckEventBoards(content);
  CheckEvents(content);
  CheckFirstBoard(content);
  CheckItems(content);
  CheckLessons(content);
  CheckLetters(content);
  CheckLists(content);
  CheckLiveOps(content);
  CheckNames(content);
  CheckOffers(content);
  CheckOrders(content);
  CheckPlayerTags(content);
  CheckProducts(content);
  CheckRaces(content);
  CheckSales(content);
  CheckStory(content);
  CheckTexts(content);
  CheckTown(content);
}
