/*
 * Holds a record of the save whose type is known only through a SavedKind. Loading first puts the
 * JSON into carried_; Finish then reads it into record_ if the program knows the kind, and
 * otherwise the JSON stays and is written back as it came. Comparing tries the cheap ways first
 * and looks into the fields only when they do not settle it.
 */
#include "persistence/saved.h"

#include <cstring>

#include "base/error.h"
#include "base/log.h"
#include "persistence/same_values.h"

static thread_local int lostRecords = 0;

int SavedRecord::Lost() { return lostRecords; }

JsonValue& SavedRecord::JsonToFill() {
  // A record and carried JSON are never held together. The JSON is a new object, so copies that
  // share the old one keep theirs unchanged.
  record_.reset();
  carried_ = std::make_shared<JsonValue>();
  return *carried_;
}

const JsonValue& SavedRecord::JsonToWrite() const {
  if (carried_) return *carried_;
  // The digits of a number are written as they stand, and so is a text in their place. The writer
  // is done with it before it asks for the next one.
  thread_local JsonValue written;
  written.content = JsonValue::Number{kind_->write(record_)};
  return written;
}

SavedRecord::Content SavedRecord::Look() const {
  if (carried_) return {&kDescription<JsonValue>, carried_.get()};
  if (!record_.has_value()) return {};
  return {&kind_->type(), kind_->get(record_)};
}

// Copies share their carried JSON, so the same pointer means the same content. False may only mean
// that the kind has no areEqual, and operator== then compares field by field.
bool SavedRecord::IsSurelyLike(const SavedRecord& other) const {
  if (carried_ || other.carried_) return carried_ == other.carried_;
  if (!record_.has_value() || !other.record_.has_value()) return !IsThere() && !other.IsThere();
  return kind_ == other.kind_ && kind_->areEqual &&
         kind_->areEqual(kind_->get(record_), kind_->get(other.record_));
}

bool SavedRecord::operator==(const SavedRecord& other) const {
  if (IsSurelyLike(other)) return true;
  const Content mine = Look();
  const Content others = other.Look();
  return mine.type && mine.type == others.type && AreSame(*mine.type, mine.value, others.value);
}

void SavedRecord::Put(std::any record, const SavedKind& kind) {
  record_ = std::move(record);
  kind_ = &kind;
  carried_.reset();
}

void SavedRecord::Finish(const SavedKind* kind, std::string_view name) {
  if (!kind || !carried_) return;
  try {
    Put(kind->read(ToJson(*carried_)), *kind);
  } catch (const JsonError& error) {
    // With the name "level", "root.xp: expected a number" becomes "level.xp: expected a number".
    const std::string_view inRecord = std::string_view(error.what()).substr(strlen("root"));
    const std::string damage = std::string(name) + std::string(inRecord);
    if (!kind->mayBeLost) throw JsonError(damage);
    LogError("A record of the save cannot be read and begins anew: {}", damage);
    Put(kind->makeNew(), *kind);
    ++lostRecords;
  }
}

void SavedRecord::ThrowAbsent() {
  throw InvalidOperationError("the save does not have this record");
}
