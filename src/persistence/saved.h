#pragma once

#include <any>
#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>

#include "base/json_value.h"

// A feature's record in the save, absent or there. The headers of the save only name its type:
//   struct LevelData;
//   struct PlayerData { MaybeSaved<LevelData> level = {}; … };
// The feature defines the record, with its list of fields, in a header of its own and uses it:
//   player.level->xp += 5;
// That alone binds it: it is now made, read, checked and written with the rest of the save. In a
// program without such code its JSON is carried through unchanged.
//
// A record that does not begin with zeros has a `static LevelData New()`.
//
// One that cannot be read makes the whole save a damaged one, and the backup takes over: right for
// the purse, the board and the quests. Where losing the record alone is better, as with a single
// event's, it says `static constexpr bool mayBeLost = true;` and begins anew. The log names it, and
// the old file is kept.
//
// One that keeps something of each day or event for good has an operator== that leaves nothing out,
// and says `static constexpr bool hasFullEquality = true;`: so it is quickly seen to be unchanged.
//
// A Saved record that a loaded save lacks is made anew; a MaybeSaved one stays absent, and whoever
// needs it calls OrNew().

template <class T>
T NewRecord() {
  if constexpr (requires { T::New(); }) {
    return T::New();
  } else {
    return {};
  }
}

template <class T>
constexpr bool MayBeLost() {
  if constexpr (requires { T::mayBeLost; }) return T::mayBeLost;
  return false;
}

template <class T>
constexpr bool HasFullEquality() {
  if constexpr (requires { T::hasFullEquality; }) return T::hasFullEquality;
  return false;
}

// What can be done with a record by those who know only its name.
struct SavedKind {
  std::any (*makeNew)();
  std::any (*read)(std::string_view json);
  std::string (*write)(const std::any& record);
  bool mayBeLost;
  const TypeDescription& (*type)();
  const void* (*get)(const std::any& record);
  bool (*areEqual)(const void* one, const void* other);  // null: only `type` can tell
};

template <class T>
constexpr auto EqualityOf() -> bool (*)(const void*, const void*) {
  if constexpr (HasFullEquality<T>()) {
    return [](const void* one, const void* other) {
      return *static_cast<const T*>(one) == *static_cast<const T*>(other);
    };
  } else {
    return nullptr;
  }
}

template <class T>
inline constexpr SavedKind kSavedKind = {
    []() -> std::any { return NewRecord<T>(); },
    [](std::string_view json) -> std::any { return FromJson<T>(json); },
    [](const std::any& record) { return ToJson(*std::any_cast<T>(&record)); },
    MayBeLost<T>(),
    &DescriptionOf<T>,
    [](const std::any& record) -> const void* { return std::any_cast<T>(&record); },
    EqualityOf<T>()};

// Null in a program that never uses the record.
template <class T>
constinit inline const SavedKind* boundKind = nullptr;

// Made at the start of the program for every record that some code uses.
template <class T>
struct SavedBinding {
  SavedBinding() { boundKind<T> = &kSavedKind<T>; }
};
template <class T>
inline const SavedBinding<T> kSavedBinding;

// The part that does not depend on the type.
class SavedRecord {
 public:
  bool IsThere() const { return record_.has_value() || carried_; }
  static int Lost();  // how many this thread could not read, so that they began anew

  // For reading and writing the save.
  JsonValue& JsonToFill();
  const JsonValue& JsonToWrite() const;

  // For finding what has changed.
  struct Content {
    const TypeDescription* type = nullptr;  // null: there is none
    const void* value = nullptr;
  };
  Content Look() const;
  bool IsSurelyLike(const SavedRecord& other) const;  // false: look closer
  bool operator==(const SavedRecord& other) const;

 protected:
  void Put(std::any record, const SavedKind& kind);
  void Finish(const SavedKind* kind, std::string_view name);
  [[noreturn]] static void ThrowAbsent();

  std::any record_;
  const SavedKind* kind_ = nullptr;     // of the record
  std::shared_ptr<JsonValue> carried_;  // instead of a record that nobody knows; shared by copies
};

template <class T>
class Saved : public SavedRecord {
 public:
  using Record = T;

  Saved() = default;
  Saved(T record) : Saved() { *this = std::move(record); }
  Saved& operator=(T record) {
    Put(std::move(record), kSavedKind<T>);
    return *this;
  }

  // Its address stays the same until it is replaced.
  T* Get() {
    static_cast<void>(&kSavedBinding<T>);
    if (carried_) Finish(&kSavedKind<T>, "record");  // its holder does not call FinishReading
    return std::any_cast<T>(&record_);
  }
  const T* Get() const { return const_cast<Saved*>(this)->Get(); }
  T& operator*() { return Get() ? *Get() : (ThrowAbsent(), *Get()); }
  const T& operator*() const { return *const_cast<Saved&>(*this); }
  T* operator->() { return &**this; }
  const T* operator->() const { return &**this; }
  T& OrNew() {
    if (!Get()) MakeNew();
    return **this;
  }

  void MakeNew() {
    if (boundKind<T>) Put(boundKind<T>->makeNew(), *boundKind<T>);
  }
  void FinishReading(std::string_view name) {
    Finish(boundKind<T>, name);
    if (!IsThere()) MakeNew();
  }
};

template <class T>
class MaybeSaved : public Saved<T> {
 public:
  using Saved<T>::Saved;
  using Saved<T>::operator=;
  void FinishReading(std::string_view name) { this->Finish(boundKind<T>, name); }
};

// Calls `act(saved, name)` for every Saved member of a record.
template <class Record, class Act>
void ForEachSaved(Record& record, Act act) {
  Record::fields.ForEach([&](const auto& field) {
    auto& member = record.*field.member;
    if constexpr (std::derived_from<std::remove_reference_t<decltype(member)>, SavedRecord>) {
      act(member, field.name);
    }
  });
}

// A record that holds Saved ones calls this in its OnDeserialized.
template <class Record>
void FinishReading(Record& record) {
  ForEachSaved(record, [](auto& saved, const char* name) { saved.FinishReading(name); });
}
template <class Record>
void MakeAllNew(Record& record) {
  ForEachSaved(record, [](auto& saved, const char*) { saved.MakeNew(); });
}

struct SavedDescription : OptionalDescription {
  constexpr SavedDescription() : OptionalDescription(kDescription<JsonValue>) {}
};

template <std::derived_from<SavedRecord> S>
struct DescriptionFor<S> final : SavedDescription {
  bool IsZero(const void* saved) const override { return !static_cast<const S*>(saved)->IsThere(); }
  void SetZero(void* saved) const override { *static_cast<S*>(saved) = S(); }
  const void* Get(const void* saved) const override {
    return IsZero(saved) ? nullptr : &static_cast<const S*>(saved)->JsonToWrite();
  }
  void* Make(void* saved) const override { return &static_cast<S*>(saved)->JsonToFill(); }
};

// For logs.
template <class T>
std::string ToIndentedJson(const T& value) {
  return ToJson(JsonValue::Of(value), JsonForm::Indented);
}
