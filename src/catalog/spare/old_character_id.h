#pragma once

#include <string>

// How early content numbered the characters, before they had a table.
enum class OldCharacterId {
  MC = 0,
  Fenn = 1,
  Toast = 2,
  Dara = 4,
  Tully = 5,
  Marlow = 7,
  Hesper = 8,
  Quince = 10,
  Static = 12,
  Odd = 15,
  Bo,
  Ivy,
  Kip,
  Rue,
  Sol,
  Nura,
  Amir,
  Mossy,
  Pickle,
  Dumpling,
  Noodle,
  Neighbour = 100,
  Child,
  MCMixamo = 777,
  Bandit1 = 800,
  Bandit2,
  Bandit3,
  Bandit4,
  Bandit5,
  Bandit6,
  Bandit7,
  Zombie = 998,
  Unknown = 999,
};

// The term of his name; empty when he has none.
std::string GetLocalizationTag(OldCharacterId id);
