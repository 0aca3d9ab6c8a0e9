/*
 * Turns one setting's JSON text into many slightly wrong ones. The constructor walks the parsed
 * tree, notes each place with the number of values found there, and pairs it with the rows of
 * kChanges to fill mistakes_. Make takes one such pair, lets a Hand apply it to a copy of the
 * tree, and reads the new text back through the setting's record, so that texts which are refused
 * or read as before drop out. Numbers and MakeFrom pick among what Make leaves.
 */
#include "app/testing/broken_settings/setting_breaker.h"

#include <fmt/format.h>

#include <algorithm>

#include "config/remote_record.h"

namespace {

using Values = JsonValue::List;

bool IsNumber(const JsonValue& value) {
  return std::holds_alternative<JsonValue::Number>(value.content);
}

std::optional<Values> Emptied(const JsonValue& value) {
  if (value.AsObject()) return Values{JsonValue(JsonValue::Object())};
  if (value.AsList()) return Values{JsonValue(JsonValue::List())};
  if (value.AsText()) return Values{JsonValue("")};
  return {};
}

template <int number>
std::optional<Values> Numbered(const JsonValue& value) {
  return IsNumber(value) ? std::optional(Values{JsonValue(number)}) : std::nullopt;
}

struct Change {
  const char* name;
  // The size of the list tells what happens: an empty list removes the value, one entry replaces
  // it, two double it. No list at all leaves the value alone.
  std::optional<Values> (*make)(
      const JsonValue& value);  // what stands in its place; none: no sense
};

constexpr Change kChanges[] = {
    {"is missing", [](const JsonValue&) { return std::optional(Values()); }},
    {"is null", [](const JsonValue&) { return std::optional(Values{JsonValue()}); }},
    {"is empty", Emptied},
    {"names nothing",
     [](const JsonValue& value) {
       return value.AsText() ? std::optional(Values{JsonValue("NoSuchThing")}) : std::nullopt;
     }},
    {"is 0", Numbered<0>},
    {"is -1", Numbered<-1>},
    {"is two billion", Numbered<2'000'000'000>},
    {"stands there twice",
     [](const JsonValue& value) {
       return std::optional(Values{value, value});
     }},
};

// Folds members such as "7" and "12" into one place, so that they are broken together and not name
// by name. Dashes count as well: "3-4" becomes "#" too. An empty name has no wrong character
// either and must be ruled out by itself.
std::string StepOf(const std::string& member) {
  const bool isNumber = member.find_first_not_of("-0123456789") == member.npos;
  return isNumber && !member.empty() ? "#" : member;
}

// Changes what is at a place, counting the values there.
class Hand {
 public:
  Hand(const Change& change, int only) : change_(change), only_(only) {}

  bool HasChanged() const { return hasChanged_; }

  void Change(JsonValue& value, std::span<const std::string> place) {
    if (auto* object = value.AsObject()) ChangeMembers(*object, place);
    if (auto* list = value.AsList(); list && place[0] == "[]") ChangeElements(*list, place);
  }

 private:
  void ChangeMembers(JsonValue::Object& object, std::span<const std::string> place) {
    // The names are gathered first, because removing a member while walking the object would
    // disturb the walk.
    std::vector<std::string> names;
    for (const auto& [name, child] : object) {
      if (StepOf(name) == place[0]) names.push_back(name);
    }
    for (const std::string& name : names) {
      if (place.size() > 1) {
        Change(object.At(name), place.subspan(1));
        continue;
      }
      const auto others = Replace(object.At(name));
      // An object can't hold a name twice, so doubling is left to list elements; nothing is noted
      // as changed and Make drops the mistake.
      if (!others || others->size() > 1) continue;
      hasChanged_ = true;
      others->empty() ? static_cast<void>(object.Remove(name))
                      : static_cast<void>(object.At(name) = others->front());
    }
  }

  void ChangeElements(JsonValue::List& list, std::span<const std::string> place) {
    // The list is built anew, since elements may vanish or double. With [a, b, c] and only_ at 1,
    // the doubling row gives [a, b, b, c] and the missing row [a, c].
    JsonValue::List result;
    for (JsonValue& child : list) {
      if (place.size() > 1) Change(child, place.subspan(1));
      const auto others = place.size() > 1 ? std::nullopt : Replace(child);
      hasChanged_ |= others.has_value();
      const Values stays = {child};
      const Values& next = others ? *others : stays;
      result.insert(result.end(), next.begin(), next.end());
    }
    list = std::move(result);
  }

  // Counts each value at the place, chosen or not, in the order of the walk. only_ refers to that
  // count, which starts at 0.
  std::optional<Values> Replace(const JsonValue& value) {
    const int number = seen_++;
    return only_ < 0 || only_ == number ? change_.make(value) : std::nullopt;
  }

  const struct Change& change_;
  const int only_;
  int seen_ = 0;
  bool hasChanged_ = false;
};

std::string TextOf(const std::vector<std::string>& place) {
  std::string text;
  for (const std::string& step : place) text += (text.empty() || step == "[]" ? "" : ".") + step;
  return text;
}

}  // namespace

SettingBreaker::SettingBreaker(BoundSetting setting) : setting_(std::move(setting)) {
  value_ = Read(setting_.text);
  try {
    whole_ = FromJson<JsonValue>(setting_.text);
  } catch (const FormatError&) {
    return;  // a plain text
  }
  Place at;
  std::vector<std::pair<Place, int>> places;
  Collect(whole_, at, places);
  for (const auto& [place, count] : places) {
    for (int change = 0; change < std::ssize(kChanges); ++change) {
      mistakes_.push_back({place, change, -1});
      // A place that occurs more than once is also broken in its middle value alone: with 3
      // amounts, 3 / 2 gives number 1, the second.
      if (count > 1) mistakes_.push_back({place, change, count / 2});
    }
  }
}

void SettingBreaker::Collect(const JsonValue& value, Place& at,
                             std::vector<std::pair<Place, int>>& places) const {
  const auto visit = [&](const std::string& step, const JsonValue& child) {
    at.push_back(step);
    const auto known = std::ranges::find(places, at, &std::pair<Place, int>::first);
    known == places.end() ? static_cast<void>(places.emplace_back(at, 1))
                          : static_cast<void>(++known->second);
    Collect(child, at, places);
    at.pop_back();
  };
  if (const auto* object = value.AsObject()) {
    for (const auto& [name, child] : *object) visit(StepOf(name), child);
  }
  if (const auto* list = value.AsList()) {
    for (const JsonValue& child : *list) visit("[]", child);
  }
}

std::optional<BrokenSetting> SettingBreaker::Make(int number) const {
  const Mistake& mistake = mistakes_[number];
  const Change& change = kChanges[mistake.change];
  JsonValue broken = whole_;
  Hand hand(change, mistake.only);
  hand.Change(broken, mistake.place);
  if (!hand.HasChanged()) return {};
  std::string text = ToJson(broken);
  std::shared_ptr<const void> value = Read(text);
  // When the whole setting couldn't be read there is nothing to compare with, and a readable text
  // counts as different.
  if (!value || (value_ && setting_.record->areEqual(value.get(), value_.get()))) return {};
  const std::string where = TextOf(mistake.place) + (mistake.only < 0 ? "" : " (one)");
  return BrokenSetting{setting_.key, std::move(text), fmt::format("{} {}", where, change.name),
                       std::move(value)};
}

std::optional<BrokenSetting> SettingBreaker::MakeFrom(int number) const {
  // Starts at number and wraps around: with 10 mistakes, 8 leads on to 9, 0, 1. With no mistakes
  // the loop doesn't run, so the remainder by zero isn't reached.
  for (int i = 0; i < Count(); ++i) {
    if (auto broken = Make((number + i) % Count())) return broken;
  }
  return {};
}

std::vector<int> SettingBreaker::Numbers() const {
  std::vector<int> numbers;
  std::vector<std::shared_ptr<const void>> values;  // of one place
  for (int number = 0; number < Count(); ++number) {
    // Relies on the constructor listing a place's mistakes side by side. Equal values are looked
    // for within one place, and of those that mean the same the lowest number stays.
    if (number > 0 && mistakes_[number].place != mistakes_[number - 1].place) values.clear();
    const std::optional<BrokenSetting> broken = Make(number);
    if (!broken) continue;
    const bool isKnown = std::ranges::any_of(values, [&](const auto& other) {
      return setting_.record->areEqual(other.get(), broken->value.get());
    });
    if (isKnown) continue;
    numbers.push_back(number);
    values.push_back(broken->value);
  }
  return numbers;
}

std::shared_ptr<const void> SettingBreaker::Read(const std::string& text) const {
  try {
    JsonSlips slips;
    auto value = setting_.record->read(text, &slips);
    // A text that was read but left slips counts as refused, the same as one that throws.
    return slips.wrong.empty() ? value : nullptr;
  } catch (const std::exception&) {
    return nullptr;
  }
}
