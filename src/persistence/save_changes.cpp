/*
 * Finds what changed between two saves and puts those changes back onto the older one. Between
 * fills parts with a path and the new JSON for each part that differs; ToText writes them together
 * with the mark of the save they build on. Apply reads that text, checks the mark and sets each
 * part at its path in the save's JSON. The finder and PlaceOf must agree on how paths are spelled,
 * and Apply relies on entries standing in the order in which they were compared.
 */
#include "persistence/save_changes.h"

#include <algorithm>
#include <vector>

#include "persistence/game_save_file.h"
#include "persistence/same_values.h"

namespace {

constexpr char kSeparator = '/';
constexpr char kIndex = '#';        // before the number of an entry
constexpr size_t kMarkLength = 20;  // of Base64: 15 of the 16 bytes of the vector

// The way to a part. It is spelled out only for those that have changed.
struct Step {
  // Steps live on the stack of the calls that made them, so they may be used only while the
  // comparison is below those calls. Fields "a" and "b" and then entry 2 give "a/b/#2".
  const Step* before = nullptr;
  std::string_view name = {};  // of a field or a new entry; else the entry's number counts
  size_t index = 0;

  std::string Path() const {
    std::string path = before ? before->Path() : "";
    if (!path.empty()) path += kSeparator;
    return path + (name.empty() ? kIndex + std::to_string(index) : std::string(name));
  }
};

// Walks through two saves side by side, down to the smallest parts that differ.
class ChangeFinder {
 public:
  explicit ChangeFinder(SaveChanges& changes) : changes_(changes) {}

  // at is null only for the whole save. Its type has to be a record, because the other kinds need
  // a step to note a change at.
  void Compare(const TypeDescription& type, const void* before, const void* now, const Step* at) {
    switch (type.kind) {
      case ValueKind::Optional:
        return CompareOptionals(static_cast<const OptionalDescription&>(type), before, now, at);
      case ValueKind::List:
        return CompareLists(static_cast<const ListDescription&>(type), before, now, at);
      case ValueKind::Map:
        return CompareMaps(static_cast<const MapDescription&>(type), before, now, at);
      case ValueKind::Record:
        for (const FieldDescription& field : static_cast<const RecordDescription&>(type).fields) {
          const Step step{at, field.name};
          Compare(*field.type, field.In(before), field.In(now), &step);
        }
        return;
      default:
        if (!AreSame(type, before, now)) Note(type, now, *at);
    }
  }

 private:
  void Note(const TypeDescription& type, const void* now, const Step& at) {
    changes_.parts[at.Path()] = ToJson(type, now, JsonForm::Compact);
  }

  void CompareOptionals(const OptionalDescription& type, const void* before, const void* now,
                        const Step* at) {
    if (dynamic_cast<const SavedDescription*>(&type)) {
      const auto& recordBefore = *static_cast<const SavedRecord*>(before);
      const auto& record = *static_cast<const SavedRecord*>(now);
      // Settles unchanged records cheaply, before any content is looked at.
      if (record.IsSurelyLike(recordBefore)) return;
      const SavedRecord::Content old = recordBefore.Look();
      const SavedRecord::Content content = record.Look();
      // Without a type before, or with another one now, there are no common fields to step into,
      // so the record is noted whole.
      if (!old.type || old.type != content.type) return Note(type, now, *at);
      // An optional adds no step of its own; its content has the path of the field that holds it.
      return Compare(*content.type, old.value, content.value, at);
    }
    const void* old = type.Get(before);
    const void* value = type.Get(now);
    if (old && value) return Compare(type.value, old, value, at);
    if (old || value) Note(type, now, *at);
  }

  void CompareLists(const ListDescription& type, const void* before, const void* now,
                    const Step* at) {
    // Numbers name the same entries only while the length stays the same, so a longer or shorter
    // list is noted whole. So is a list of bools, whose elements may have no addresses.
    if (type.Size(before) != type.Size(now) || type.element.kind == ValueKind::Bool) {
      if (!AreSame(type, before, now)) Note(type, now, *at);
      return;
    }
    std::vector<const void*> old;
    old.reserve(type.Size(before));
    type.ForEach(before, [&](const void* element) { old.push_back(element); });
    Step step{at};
    // From 1, 2, 3 to 1, 5, 3 only "#1" is noted.
    type.ForEach(now, [&](const void* element) {
      Compare(type.element, old[step.index], element, &step);
      ++step.index;
    });
  }

  // Entry by entry as long as none has gone.
  void CompareMaps(const MapDescription& type, const void* before, const void* now,
                   const Step* at) {
    std::vector<std::pair<const void*, const void*>> old;
    old.reserve(type.Size(before));
    type.ForEach(before, [&](const void* key, const void* value) { old.emplace_back(key, value); });
    size_t count = 0;
    // Stays true while the old keys come first in their old order and each added key can be a
    // step. From a, b to a, b, c it holds; from a, b to b it fails at the first key, and the map
    // is noted whole.
    bool isLonger = true;
    type.ForEach(now, [&](const void* key, const void*) {
      isLonger = isLonger && (count < old.size() ? AreSame(type.key, old[count].first, key)
                                                 : !NameOf(type.key, key).empty());
      ++count;
    });
    if (!isLonger || count < old.size()) return Note(type, now, *at);

    Step step{at};
    type.ForEach(now, [&](const void* key, const void* value) {
      // Old entries go by number and new ones by key, because EntryOf has no place for a number
      // past the end.
      if (step.index < old.size()) {
        Compare(type.value, old[step.index].second, value, &step);
      } else {
        const std::string name = NameOf(type.key, key);
        Note(type.value, value, {at, name});
      }
      ++step.index;
    });
  }

  // As the key stands in JSON; "" for those that cannot be a step.
  static std::string NameOf(const TypeDescription& type, const void* key) {
    std::string name;
    if (type.kind == ValueKind::Text) name = *static_cast<const std::string*>(key);
    if (type.kind == ValueKind::Integer) name = ToJson(type, key, JsonForm::Compact);
    if (type.kind == ValueKind::JsonText) {
      name = static_cast<const JsonTextDescription&>(type).Write(key);
    }
    // PlaceOf would take "#1" for a number and "a/b" for two steps. Keys of kinds not handled
    // above, such as enums, end up empty too, so adding one makes CompareMaps note the whole map.
    return name.starts_with(kIndex) || name.find(kSeparator) != name.npos ? "" : name;
  }

  SaveChanges& changes_;
};

JsonValue& EntryOf(JsonValue& place, size_t index) {
  if (JsonValue::List* list = place.AsList()) return list->at(index);
  JsonValue::Object* object = place.AsObject();
  if (!object || index >= object->size()) throw FormatError("a changed part has no place");
  // Counts entries in the object's own order, which must therefore be that of the map compared.
  return std::next(object->begin(), static_cast<std::ptrdiff_t>(index))->second;
}

JsonValue& PlaceOf(JsonValue& save, std::string_view path) {
  // A missing separator becomes the full length, so the last step is the whole rest. "a/#1" goes
  // to field "a" first and then to its entry 1.
  const size_t length = std::min(path.find(kSeparator), path.size());
  const std::string_view step = path.substr(0, length);
  JsonValue& place = step.starts_with(kIndex)
                         ? EntryOf(save, std::stoul(std::string(step.substr(1))))
                         : save[step];
  return length == path.size() ? place : PlaceOf(place, path.substr(length + 1));
}

// The names have to match those that ToText writes by hand.
struct ChangesInText {
  std::string of = {};
  JsonValue parts = {};

  static constexpr auto fields =
      Fields(Field{"of", &ChangesInText::of}, Field{"parts", &ChangesInText::parts});
};

}  // namespace

SaveChanges SaveChanges::Between(const GameSaveFile& before, const GameSaveFile& now) {
  SaveChanges changes;
  ChangeFinder(changes).Compare(DescriptionOf<GameSaveFile>(), &before, &now, nullptr);
  return changes;
}

std::string SaveChanges::MarkOf(std::string_view enciphered) {
  // Plain JSON gets an empty mark, and Apply takes no changes for that.
  const bool isPlain = enciphered.starts_with('{') || enciphered.starts_with('[');
  return std::string(isPlain ? "" : enciphered.substr(0, kMarkLength));
}

// A little less than the length of the text, which adds quotes, separators and the mark.
size_t SaveChanges::Size() const {
  size_t size = 0;
  for (const auto& [path, json] : parts) size += path.size() + json.size();
  return size;
}

std::string SaveChanges::ToText(const std::string& mark) const {
  std::string text = R"({"of":)" + ToJson(mark) + R"(,"parts":{)";
  for (const auto& [path, json] : parts) {
    // A finished JSON value cannot end with an opening brace, so only the first part goes without
    // a comma.
    if (!text.ends_with('{')) text += ',';
    // The part is JSON already and goes in as it is; only its path still needs quoting.
    text += ToJson(path) + ":" + json;
  }
  return text + "}}";
}

std::string SaveChanges::Apply(std::string_view text, std::string_view mark, std::string json) {
  const auto changes = FromJson<ChangesInText>(text);
  const JsonValue::Object* parts = changes.parts.AsObject();
  // Changes made for another save are ignored, and the JSON comes back as it was passed in.
  if (!parts || mark.empty() || changes.of != mark) return json;
  auto save = FromJson<JsonValue>(json);
  // The finder goes no deeper once it has noted a part, so no path leads into the value of another
  // one.
  for (const auto& [path, part] : *parts) PlaceOf(save, path) = part;
  return ToJson(save);
}
