/*
 * Builds the cipher of saves from a key whose length is checked first.
 */
#include "persistence/string_cryptographer.h"

namespace {
// Called from the initializer list, so a wrong length throws before cipher_ exists.
std::string CheckedKey(std::string key) {
  if (key.size() != 32) throw ArgumentError("the key of the saves must have 32 characters");
  return key;
}
}  // namespace

StringCryptographer::StringCryptographer(std::string key, const IEntropy& entropy)
    : cipher_(CheckedKey(std::move(key))), entropy_(entropy) {}
