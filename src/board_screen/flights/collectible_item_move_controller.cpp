/*
 * Turns the model's four kinds of announcement (collected item, order, setback, reward) into
 * movement on the screen. A handler works out a Way, from where to where, and then takes one of
 * two paths: a burst of particles, for which the flight instance is disposed at once, or a single
 * picture handed to ItemMoveController together with the instance. Both paths raise
 * OnMovementStarted before they begin and OnMovementFinished at their end, and both tell the model
 * through CallMoveFinish. Initialize has to run before any of this happens.
 */
#include "board_screen/flights/collectible_item_move_controller.h"

#include <utility>

#include "board/flights/flight_space.h"
#include "board_screen/flights/collectible_targets.h"
#include "board_screen/flights/item_move_controller.h"
#include "catalog/board_item_database.h"
#include "catalog/collectible_sprite_database.h"
#include "hud/collectible_arrivals.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "options/game_settings_model.h"
#include "toolkit/haptics.h"
#include "values/reward_kind.h"

namespace {

constexpr float kCollectibleArrivalSize = 80;  // about that of a counter's own picture

// The origin is given on the ground, while flights are aimed in screen places, so it is converted
// twice, by way of flight space.
Vec2 ScreenPlaceOf(const CollectedItem& collected) {
  return FlightToScreen(GroundToFlight(collected.origin));
}

// Points of a live-ops collectible come before any reward the item also has. Currency and energy
// count by quantity, the rest as one: an energy reward of 25 gives 25, an item reward gives 1, and
// so does an item without a reward.
int GetCollectibleAmount(const BoardItemSettings& item) {
  if (item.liveOpsCollectible) return item.liveOpsCollectible->pointsAmount;
  if (!item.collectible || !item.collectible->reward) return 1;
  const GenericRewardSettings& reward = *item.collectible->reward;
  switch (KindOf(reward)) {
    case RewardKind::Currency:
    case RewardKind::Energy:
      return reward.GetRewardQuantityOrDefault();
    case RewardKind::Experience:
    case RewardKind::Item:
    case RewardKind::LiveOps:
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return 1;
  }
}

// A refill of energy is announced as the hamster, for the size of its burst. Flying alone it is a
// plain bolt: the player may not have found the hamster yet.
BoardItemSettings ShownAlone(const CollectedItem& collected) {
  const bool isRefill = collected.rewardType == RewardType::Other && collected.autoCollect &&
                        collected.item->CategoryId() == GetItemCategory(kEnergyItemId);
  // The replacement has nothing but its id set. MoveBySingleSprite reads no more of it than id and
  // CategoryId().
  return isRefill ? BoardItemSettings{.id = kEnergyItemId} : *collected.item;
}

}  // namespace

CollectibleItemMoveController::CollectibleItemMoveController(
    CollectibleItemMoveModel& model, CollectibleTargets& targets, ItemMoveController& flights,
    SpriteParticleControllerProvider& bursts, const CollectibleArrivals& arrivals,
    const BoardItemDatabase& pictures, const CollectibleSpriteDatabase& particleSprites,
    const ISettings<SpecialEffectsConfigSettings>& effects, const IGameSettingsModel& settings,
    IHapticsManagerModel& haptics)
    : model_(model),
      targets_(targets),
      flights_(flights),
      bursts_(bursts),
      arrivals_(arrivals),
      pictures_(pictures),
      particleSprites_(particleSprites),
      effects_(effects),
      settings_(settings),
      haptics_(haptics) {}

void CollectibleItemMoveController::Initialize() {
  subscriptions_ += model_.OnInstanceModelCreated.Subscribe([this](auto& collected, auto& flight) {
    HandleCollected(collected, collected.boardId, flight);
  });
  // Goods of an order are passed on with board 0. CollectibleTargets compares that number with the
  // active board when it chooses between the reward inventory and the board's button.
  subscriptions_ += model_.OnOrderInstanceModelCreated.Subscribe(
      [this](auto& collected, auto& flight) { HandleCollected(collected, 0, flight); });
  subscriptions_ += model_.OnSetbackInstanceModelCreated.Subscribe(
      [this](auto& setback, auto& flight) { HandleSetback(setback, flight); });
  subscriptions_ += model_.OnRewardInstanceModelCreated.Subscribe([this](auto& reward,
                                                                         auto& flight) {
    // Rewards skip the choice of particles: they fly as one picture to the reward inventory,
    // whatever the settings say.
    MoveBySingleSprite(*reward.item, flight, {ScreenPlaceOf(reward), targets_.RewardInventory()});
  });
}

// Counts bursts alone; a single picture in the air does not show here. An entry stays in the map
// after its last burst, so the number is tested and not just the presence of the key.
bool CollectibleItemMoveController::HasActiveParticleMovements(int categoryId) const {
  const auto bursts = activeBursts_.find(categoryId);
  return bursts != activeBursts_.end() && bursts->second > 0;
}

void CollectibleItemMoveController::HandleCollected(const CollectedItem& collected, int boardId,
                                                    const Flight& flight) {
  const BoardItemSettings& item = *collected.item;
  const Way way = {ScreenPlaceOf(collected), targets_.Of(item, collected.autoCollect, boardId)};
  std::string sprite = ParticleSprite(item, collected.autoCollect);
  // An empty sprite name is how ParticleSprite says that there is to be no burst. The player's
  // setting can only turn a burst into a single picture, not the other way round.
  if (sprite.empty() || !settings_.IsBoardEffectEnabled()) {
    return MoveBySingleSprite(ShownAlone(collected), flight, way);
  }
  // The burst makes its own movement, so the instance ends here, before the particles start. The
  // model hears of the real end later, from onLastArrived.
  flight->Dispose();
  MoveByParticles(item, std::move(sprite), way);
}

// What is taken away flies the other way, and bursts whatever the player thinks of effects.
void CollectibleItemMoveController::HandleSetback(const CollectedSetback& setback,
                                                  const Flight& flight) {
  const BoardItemSettings& item = *setback.item;
  // The counter is looked up as if the item were being collected, and then the ends are swapped:
  // its centre becomes the origin, the place of the setback the target. Without a counter the Way
  // stays empty, and a single picture is then dropped by ItemMoveController with its callbacks
  // still called.
  const Object* counter = targets_.Of(item, setback.autoCollect, 0);
  const Way way =
      counter ? Way{counter->WorldCenter(), targets_.PointAt(setback.origin.Center())} : Way{};
  std::string sprite = ParticleSprite(item, setback.autoCollect);
  if (sprite.empty()) return MoveBySingleSprite(item, flight, way);
  flight->Dispose();
  MoveByParticles(item, std::move(sprite), way);
}

// Returns an empty name unless the item is collected automatically and the effects settings allow
// particles. Live-ops items find their sprite by category, the others by the type of counter that
// takes them.
std::string CollectibleItemMoveController::ParticleSprite(const BoardItemSettings& item,
                                                          bool autoCollect) const {
  if (!autoCollect || !effects_->collectiblesUseParticles) return {};
  if (IsLiveOpsCollectible(item)) return particleSprites_.GetSpriteByCategoryId(item.CategoryId());
  return particleSprites_.GetSpriteByType(CounterTypeOf(item.CategoryId()));
}

void CollectibleItemMoveController::MoveByParticles(const BoardItemSettings& item,
                                                    std::string sprite, const Way& way) {
  const int category = item.CategoryId();
  // Counted before Play, so that the decrement in onLastArrived has something to take back however
  // soon the burst ends.
  ++activeBursts_[category];
  arrivals_.OnMovementStarted.Raise(category);
  bursts_.Play({
      .sprite = std::move(sprite),
      .origin = way.origin,
      .target = way.target,
      .itemLevel = item.level,
      .onFirstArrived =
          [this, category, amount = GetCollectibleAmount(item)](float startTime, float endTime) {
            arrivals_.OnDynamicUpdateSet.Raise(category, amount, startTime, endTime);
          },
      .onEachArrived = [this] { haptics_.Vibrate(effects_->hapticsSettings.collectFeedback); },
      .onLastArrived =
          [this, category] {
            // The burst still counts as active while these listeners run. CallMoveFinish comes
            // after the count has gone down.
            arrivals_.OnMovementFinished.Raise(category);
            --activeBursts_[category];
            model_.CallMoveFinish();
          },
  });
}

void CollectibleItemMoveController::MoveBySingleSprite(const BoardItemSettings& item,
                                                       const Flight& flight, const Way& way) {
  // Must come before Fly: if the target is the board's button, this swaps the button for its
  // double, which Receive then wiggles on arrival.
  targets_.Expect(way.target);
  arrivals_.OnMovementStarted.Raise(item.CategoryId());
  flights_.Fly(flight, {
                           .sprite = pictures_.GetById(item.id),
                           .origin = way.origin,
                           .target = way.target,
                           .arrivalSize = kCollectibleArrivalSize,
                           .farewell = BoardEntryView::kBounceHideAnimation,
                           .onArrived =
                               [this, target = way.target] {
                                 // The model is told on landing, but OnMovementFinished waits in
                                 // onGone until the farewell clip is over. Target and category are
                                 // captured by value, since the arguments of this method are gone
                                 // by then.
                                 model_.CallMoveFinish();
                                 targets_.Receive(target);
                               },
                           .onGone =
                               [this, category = item.CategoryId()] {
                                 arrivals_.OnMovementFinished.Raise(category);
                               },
                       });
}
