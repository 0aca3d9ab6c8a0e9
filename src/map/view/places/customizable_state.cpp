/*
 * Gathers the options of a place when it is created and keeps at most one of them active.
 * SelectOption finds its option by uid, while the next and previous steps move by position in
 * options_. All of them go through ShowOnly, the one method that changes shown_, so the index and
 * the active object stay in step.
 */
#include "map/view/places/customizable_state.h"

#include <algorithm>

#include "base/log.h"
#include "platform/engine/scene/templates.h"

// Climbs to the root first, so the names come out from the top down, as in "/world/place/option".
static std::string PathOf(const Object& object) {
  return (object.Parent() ? PathOf(*object.Parent()) : "") + "/" + object.name;
}

void ActRestorationOptionView::Read(const Attributes& attributes) {
  option_ = {static_cast<int>(attributes.Number("option")),
             attributes.Flag("premium") ? CustomizationType::Premium : CustomizationType::Simple};
}

void ActRestorationCustomizableState::Read(const Attributes& attributes) {
  confirmTerm_ = attributes.Text("confirm");
}

void ActRestorationCustomizableState::OnCreated() {
  for (ActRestorationOptionView* option : GetObject().Collect<ActRestorationOptionView>()) {
    const int uid = option->Option().ToUid();
    // Checked before the option is added, or it would find itself. A duplicate is logged but still
    // added; IndexOf then finds the earlier one, and the later is reached only by stepping.
    if (IndexOf(uid) >= 0) {
      LogError("Option already registered: {}.\nGame object path: {}", uid,
               PathOf(option->GetObject()));
    }
    options_.emplace_back(option);
  }
  ShowOnly(-1);
}

std::vector<int> ActRestorationCustomizableState::RegisteredOptions() const {
  std::vector<int> uids;
  for (const auto& option : options_) uids.push_back(option->Option().ToUid());
  return uids;
}

std::vector<int> ActRestorationCustomizableState::Uids(CustomizationType type) const {
  std::vector<int> uids;
  for (const auto& option : options_) {
    if (option->Option().type == type) uids.push_back(option->Option().ToUid());
  }
  return uids;
}

int ActRestorationCustomizableState::IndexOf(int uid) const {
  const std::vector<int> uids = RegisteredOptions();
  const auto found = std::ranges::find(uids, uid);
  return found == uids.end() ? -1 : static_cast<int>(found - uids.begin());
}

void ActRestorationCustomizableState::SelectOption(int uid) {
  // An unknown uid becomes index -1, which hides every option before the error is logged.
  ShowOnly(IndexOf(uid));
  if (shown_ < 0) LogError("Error: no restoration found for ID {} in restoration act", uid);
}

void ActRestorationCustomizableState::ActivateNextOption() {
  // From -1, where none is shown, this goes to the first option. At the last one it stays, without
  // wrapping round.
  if (shown_ + 1 < std::ssize(options_)) ShowOnly(shown_ + 1);
}

void ActRestorationCustomizableState::ActivatePreviousOption() {
  if (shown_ > 0) ShowOnly(shown_ - 1);
}

void ActRestorationCustomizableState::ShowOnly(int index) {
  shown_ = index;
  for (int i = 0; i < std::ssize(options_); ++i) options_[i]->GetObject().SetActive(i == index);
}
