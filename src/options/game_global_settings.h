#pragma once

#include <limits>
#include <span>
#include <utility>

#include "values/reward_source.h"

// Fixed numbers that several rooms need, or a feature that is still to come; one group a topic.
// What only one room needs stands there. Seconds, unless a name says otherwise.
struct GameGlobalSettings {
  struct AppBundleInfoSettings {
    static constexpr const char* APP_BUNDLE = "com.duskward.game";
  };

  struct AnalyticsSettings {
    static constexpr int ADS_WATCHED[] = {5, 10, 15, 20, 30, 50};
    // A report every so many; 0: each time, -1: never.
    static constexpr int QUESTS_MILESTONE = 5;
    static constexpr int ORDERS_MILESTONE = 5;
  };

  struct BoardInputSettings {
    static constexpr float DRAG_TIME_THRESHOLD = 0.01f;
    static constexpr float CLICK_TIME_TOLERANCE = 0.5f;
  };

  struct BoardAnimationSettings {
    static constexpr float STORAGE_INVENTORY_MOVE_DURATION = 0.25f;
    static constexpr float MOVE_TO_ENTRY_DURATION = 0.1f;
    static constexpr float MERGE_MOVE_TO_ENTRY_DURATION = 0.08f;
    static constexpr float ITEM_GENERATION_FIRST_MOVE_DURATION = 0.5f;
    static constexpr float ITEM_GENERATION_SECOND_MOVE_DURATION = 0.3f;
    static constexpr float FIRST_MOVE_LERP_PERCENTAGE_MIN = 0.85f;  // shares of the way
    static constexpr float FIRST_MOVE_LERP_PERCENTAGE_MAX = 0.95f;
  };

  // From which count on how many of them make a milestone; -1: no more.
  using Interval = std::pair<int, int>;
  struct SourceItemAnalytics {
    static constexpr Interval Intervals[] = {{0, 10},      {100, 100},   {500, 500},
                                             {1000, 1000}, {5000, 5000}, {10000, 10000}};
  };
  struct TimePlayedAnalytics {
    static constexpr int SESSION_INTERVAL_TIME = 60;
    static constexpr Interval Intervals[] = {
        {0, 30}, {300, 60}, {600, 300}, {3600, 3600}, {43200, -1}};
  };

  struct PlayerEngagementAnalytics {
    static constexpr int SESSION_ENGAGEMENT_TIME = 1;
  };

  struct TapIndicator {
    static constexpr int BARREL_CATEGORY_ID = 100;
  };

  struct CameraDrag {
    static constexpr float SKIP_ANIMATION_PROXIMITY_VALUE = 1;
    static constexpr int ZOOM_SENSITIVITY_MULTIPLIER = 2048;
  };

  struct SpecialStoreToast {
    static constexpr float SHOW_TO_HIDE_INTERVAL = 1.25f;
  };

  struct IncentivePopup {
    static constexpr float CLOSE_DELAY = 1;
  };

  struct CollectibleIndicator {
    static constexpr int ENERGY_ITEM_ID = 902004;
    static constexpr int EXCLUDED_COLLECTIBLES[] = {902004};
  };

  struct PlayerIAPTiers {
    static constexpr float MAX_INGAME_TIME_VALUE = std::numeric_limits<float>::max();
  };

  struct Orders {
    // The id of a generated order. Saves and settings hold such ids, so it never changes.
    static int GenerateOrderHash(std::span<const int> objectives);
  };

  struct ItemCategories {
    static constexpr int SOFT_CURRENCY_CATEGORIES[] = {901};
    static constexpr int HARD_CURRENCY_CATEGORIES[] = {900};
    static constexpr int ENERGY_CATEGORIES[] = {902};
    static constexpr int EXPERIENCE_CATEGORIES[] = {903};
    static constexpr int INFINITE_ENERGY_CATEGORIES[] = {604};
  };

  struct SMS {
    static constexpr const char* IMAGES_FOLDER_PATH = "SMSImages/{0}";
    static constexpr float EMOJI_ANIMATION_CALL_INTERVAL = 3;
    static constexpr float OPEN_SMS_INTERVAL = 0.42f;
    static constexpr float CLOSE_SMS_INTERVAL = 0.45f;
  };

  struct Tutorial {
    static constexpr int RechargeValidSourcesCategories[] = {100, 103, 106, 109};
  };

  struct HowToPlay {
    static constexpr int TARGET_QUEST_ID = 1;
  };

  // The id of an item is its family followed by three digits for its level, counted from 0.
  struct ItemSettings {
    static constexpr int GetItemDigits(int id) { return id % 1000; }
    static constexpr int GetItemLevel(int id) { return id % 1000 + 1; }
    static constexpr int GetItemFamily(int id) { return id / 1000; }
    static constexpr int GetItemId(int family, int level) { return family * 1000 + level - 1; }
    // In items of level 1, of which it was merged; up to level 31.
    static constexpr int GetItemValue(int id) { return 1 << GetItemDigits(id); }
  };

  struct SaveStates {
    static constexpr const char* SAVE_FORMAT = ".json";
    static constexpr int PAGE_SAVES_LIMIT = 5;
  };

  struct ContextChangeTransition {
    static constexpr float FAKE_INTERPOLATION_DURATION = 1;
    static constexpr float FAKE_PROGRESS_STEP = 0.4f;
    static constexpr float MAX_FAKE_INTERPOLATION_VALUE = 0.89f;
    static constexpr int NUMBER_OF_TIPS = 4;
  };

  struct OrderItemSelector {
    static constexpr int MAX_ORDER_SIZE = 3;
  };

  struct SideNotification {
    static constexpr float WAIT_TIME = 0.5f;
    static constexpr float CARD_ACTIVE_INITIAL_TIME = 3.5f;
    static constexpr float CARD_ACTIVE_ADDITION_TIME = 1;
    static constexpr float CARD_ANIMATION_TIME = 0.3f;
    static constexpr float MAX_CASCADE_DELAY = 0.24f;
    static constexpr float CASCADE_DELAY = 0.08f;
    static constexpr float APPEAR_CASCADE_REDUCE_TIME = 0.03f;
    static constexpr float MIN_ANIMATION_TIME = 0.05f;
  };

  struct SuperCharge {
    static constexpr const char* ENERGY_COST_FORMAT = "x{0}";
  };

  struct RewardInventory {
    static constexpr RewardSource InstantAddSources[] = {
        RewardSource::Event, RewardSource::RandomTreasure, RewardSource::LiveOps,
        RewardSource::DailyRewards, RewardSource::DeliverableSources};
  };

  struct IAPAdditionalDataParams {
    static constexpr const char* INGAME_TIME_KEY = "ingame_time";
  };
};
