/*
 * Declares the link between the model of collected things and what the player sees of them.
 * Initialize subscribes to the model; from then on its events reach HandleCollected or
 * HandleSetback, which choose between MoveByParticles and MoveBySingleSprite. Rewards go straight
 * to the latter. The controller's own state is a count of running bursts by category, and the
 * collaborators are held by reference, so they must outlive it.
 */
#pragma once

#include <map>
#include <string>

#include "board/flights/collectible_item_move_model.h"
#include "config/settings.h"
#include "ui/special_effects_config_settings.h"

class BoardItemDatabase;
class CollectibleTargets;
class IGameSettingsModel;
class IHapticsManagerModel;
class ItemMoveController;
class SpriteParticleControllerProvider;
struct CollectibleArrivals;
struct CollectibleSpriteDatabase;

// Lets what the player has got fly to where it belongs: as a burst of sprites, or as one picture.
class CollectibleItemMoveController {
 public:
  CollectibleItemMoveController(CollectibleItemMoveModel& model, CollectibleTargets& targets,
                                ItemMoveController& flights,
                                SpriteParticleControllerProvider& bursts,
                                const CollectibleArrivals& arrivals,
                                const BoardItemDatabase& pictures,
                                const CollectibleSpriteDatabase& particleSprites,
                                const ISettings<SpecialEffectsConfigSettings>& effects,
                                const IGameSettingsModel& settings, IHapticsManagerModel& haptics);

  // Call it once: a second call would add a second set of handlers, and each item would fly twice.
  void Initialize();

  bool HasActiveParticleMovements(int categoryId) const;

 private:
  // Both ends of a movement. The target may be null, when no place on the screen fits the item.
  struct Way {
    Vec2 origin;
    Ref<Object> target;
  };

  void HandleCollected(const CollectedItem& collected, int boardId, const Flight& flight);
  void HandleSetback(const CollectedSetback& setback, const Flight& flight);
  std::string ParticleSprite(const BoardItemSettings& item, bool autoCollect) const;
  void MoveByParticles(const BoardItemSettings& item, std::string sprite, const Way& way);
  void MoveBySingleSprite(const BoardItemSettings& item, const Flight& flight, const Way& way);

  CollectibleItemMoveModel& model_;
  CollectibleTargets& targets_;
  ItemMoveController& flights_;
  SpriteParticleControllerProvider& bursts_;
  const CollectibleArrivals& arrivals_;
  const BoardItemDatabase& pictures_;
  const CollectibleSpriteDatabase& particleSprites_;
  const ISettings<SpecialEffectsConfigSettings>& effects_;
  const IGameSettingsModel& settings_;
  IHapticsManagerModel& haptics_;

  // Raised when a burst starts and lowered when its last particle arrives; finished categories
  // stay in the map with 0.
  std::map<int, int> activeBursts_;  // by category
  // Declared last, so it is destroyed before the counts that its handlers change.
  Subscriptions subscriptions_;
};
