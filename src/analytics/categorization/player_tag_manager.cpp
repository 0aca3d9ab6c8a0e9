/*
 * Moves tags along when a purchase is made or a tag ends. CountPurchase and Expire each open an
 * Occasion and hand it through Evaluate and Remove, which call one another until no further tag is
 * affected. Occasion remembers the uids already counted or removed, and this ends the recursion
 * where tags point at each other in a circle. Initialize has to come first, because the table it
 * stores in settings_ is read without a check.
 */
#include "analytics/categorization/player_tag_manager.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "toolkit/clocks.h"
#include "toolkit/saturating_sum.h"

// What has been done already because of one thing that happened outside.
struct PlayerTagManager::Occasion {
  std::set<int> counted;
  std::set<int> removed;
};

static bool Applies(const TagTriggerSettings& trigger, std::optional<int> removedTag) {
  if (trigger.counterType == PlayerCategorizationTriggerType::InAppPurchase) return true;
  // Two empty optionals compare equal, so a missing removedTag is turned away before the
  // comparisons. After that, a target that is not set matches nothing.
  if (!removedTag) return false;
  if (trigger.targetTurnOffTag == removedTag) return true;
  return trigger.counterType == PlayerCategorizationTriggerType::TagExpired &&
         trigger.targetExpiredTag == removedTag;
}

const UserCategorizationCategorySettings* UserCategorizationSettings::Find(int tagUid) const {
  const auto found =
      std::ranges::find(userCategorization, tagUid, &UserCategorizationCategorySettings::tagUid);
  return found == userCategorization.end() ? nullptr : &*found;
}

void PlayerTagManager::Initialize() {
  settings_ = remoteSettings_.Value();
  if (!data_.defaultTagsInitialized) HandOutDefaultTags();
}

void PlayerTagManager::HandOutDefaultTags() {
  data_.currentTags.clear();
  for (const int tagUid : settings_->defaultTags) {
    const auto* category = settings_->Find(tagUid);
    // A uid without a category, or one listed twice, is passed over. The counter starts at 0, so a
    // default tag with a target above 0 is held without being active.
    if (category && !FindHeld(tagUid)) Add(*category);
  }
  data_.defaultTagsInitialized = true;
  OnCategoryChanged.Raise();
}

void PlayerTagManager::CountPurchase() {
  data_.dateOfLastIAP = clock_.UtcNow();
  data_.iapsBought = SaturatingSum(data_.iapsBought, 1);
  Occasion occasion;
  Evaluate(Trigger::InAppPurchase, {}, occasion);
}

void PlayerTagManager::Expire(int tagUid) {
  Occasion occasion;
  Remove(tagUid, Trigger::TagExpired, occasion);
}

// The pointer leads into currentTags and must not be used after a tag was added or removed.
PlayerTagData* PlayerTagManager::FindHeld(int tagUid) {
  const auto found = std::ranges::find(data_.currentTags, tagUid, &PlayerTagData::tagUid);
  return found == data_.currentTags.end() ? nullptr : &*found;
}

void PlayerTagManager::Evaluate(Trigger trigger, std::optional<int> removedTag,
                                Occasion& occasion) {
  bool hasChanged = false;
  // The walk goes over the table, not over currentTags, so tags may come and go meanwhile. Entries
  // nearer the end have their turn first.
  for (const auto& category : settings_->userCategorization | std::views::reverse) {
    const TagTriggerSettings* turnOff = category.TurnOffTrigger();
    const TagTriggerSettings* turnOn = category.TurnOnTrigger();
    if (turnOff && turnOff->counterType == trigger) {
      const PlayerTagData* held = FindHeld(category.tagUid);
      const bool isDue = held && held->counter >= turnOff->counterAmount;
      // With an amount of 2, a counter of 1 leaves the tag alone and a counter of 2 removes it.
      // Below 1 no count is needed, and Remove ignores a tag that is not held.
      if (isDue || turnOff->counterAmount < 1) Remove(category.tagUid, trigger, occasion);
    } else if (turnOn && turnOn->counterType == trigger && Applies(*turnOn, removedTag) &&
               occasion.counted.insert(category.tagUid).second) {
      Count(category);
      hasChanged = true;
    }
  }
  if (hasChanged) OnCategoryChanged.Raise();
}

void PlayerTagManager::Remove(int tagUid, Trigger trigger, Occasion& occasion) {
  const PlayerTagData* held = FindHeld(tagUid);
  // Whether the tag is held is asked first, so that one which is not there does not get marked as
  // removed.
  if (!held || !occasion.removed.insert(tagUid).second) return;
  data_.currentTags.erase(data_.currentTags.begin() + (held - data_.currentTags.data()));
  // Listeners hear of the loss before the tags that follow from it are evaluated.
  OnCategoryChanged.Raise();
  Evaluate(trigger, tagUid, occasion);
  // What has ended is off, too.
  if (trigger == Trigger::TagExpired) Evaluate(Trigger::TagTurnedOff, tagUid, occasion);
}

void PlayerTagManager::Count(const UserCategorizationCategorySettings& category) {
  PlayerTagData* held = FindHeld(category.tagUid);
  PlayerTagData& tag = held ? *held : Add(category);
  // Evaluate has already made sure that there is a turn-on trigger. Setting the timer anew makes
  // it run from the latest count, not from the first.
  tag.counterExpirationTimer = category.TurnOnTrigger()->counterExpirationTime;
  tag.counter = SaturatingSum(tag.counter, 1);
  tag.lastEvaluationTime = tag.counterLastEvaluationTime = clock_.UtcNow();
}

PlayerTagData& PlayerTagManager::Add(const UserCategorizationCategorySettings& category) {
  PlayerTagData tag;
  tag.tagUid = category.tagUid;
  tag.expirationTimer = category.turnOffSettings ? category.turnOffSettings->expireDate : -1;
  tag.lastEvaluationTime = tag.counterLastEvaluationTime = clock_.UtcNow();
  // Without a turn-on trigger the target stays 0, which a counter of 0 already meets, so the tag
  // is active at once.
  if (const TagTriggerSettings* trigger = category.TurnOnTrigger()) {
    tag.counterExpirationTimer = trigger->counterExpirationTime;
    tag.counterTarget = trigger->counterAmount;
  }
  return data_.currentTags.emplace_back(std::move(tag));
}
