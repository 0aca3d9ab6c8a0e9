#pragma once

#include "base/json.h"
#include "base/log.h"
#include "shop/purchases/purchase_note.h"

// What the note of a purchase says under this key. Empty: nothing, or nothing that can be read.
template <class T>
T ReadNote(const PurchaseNote& note, const char* key) {
  const std::string* text = note.Find(key);
  if (!text) return {};
  try {
    return FromJson<T>(*text);
  } catch (const FormatError& error) {
    LogError("The note of a purchase cannot be read: {}", error.what());
    return {};
  }
}
