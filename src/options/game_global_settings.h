/*
 * Gathers compile-time constants in nested structs, so they are read by name without an object and
 * can be used in other constant expressions. Item and act ids share one decimal scheme, a leading
 * number followed by three digits, and ItemSettings holds the arithmetic that splits and joins
 * item ids. Several ids and the upload cooldown are taken from other headers and follow any change
 * there, while others are written out and stand on their own. GenerateOrderHash has its body in
 * the .cpp file.
 */
#pragma once

#include <limits>
#include <span>
#include <utility>

#include "base/geometry.h"
#include "online/cloud/upload_cooldown.h"
#include "values/reward_items.h"
#include "values/reward_source.h"

// The fixed numbers of the game, one group a topic: who needs one reads it here. Those that a room
// below needs, too, come from there. Seconds, unless a name says otherwise.
struct GameGlobalSettings {
  struct AppBundleInfoSettings {
    // StoreUrlUtils puts this id into the {0} of the store page, so another value sends the player
    // to another page.
    static constexpr const char* APP_BUNDLE = "com.duskward.game";
  };

  struct FirebaseSettings {
    static constexpr float CLOUD_UPLOAD_COOLDOWN = kCloudUploadCooldown;
    // 300 seconds are five minutes.
    static constexpr float SOCIAL_UPLOAD_COOLDOWN = 300;
    static constexpr float SOCIAL_DOWNLOAD_COOLDOWN = 300;
    // Ten days: 10 * 86400 seconds.
    static constexpr float SOCIAL_CACHE_MAX_AGE = 864000;
  };

  struct AnalyticsSettings {
    static constexpr int ADS_WATCHED[] = {5, 10, 15, 20, 30, 50};
    // A report every so many; 0: each time, -1: never.
    static constexpr int QUESTS_MILESTONE = 5;
    static constexpr int ORDERS_MILESTONE = 5;
  };

  struct MergeRewardSettings {
    // By the scheme in ItemSettings this is family 903 at level 1, and 903 is the family listed in
    // EXPERIENCE_CATEGORIES.
    static constexpr int REWARD_EXPERIENCE_ITEM = 903000;
    static constexpr int REWARD_SOFT_CURRENCY_ITEM = kSoftCurrencyItemId;
  };

  struct BoardInputSettings {
    static constexpr float DRAG_TIME_THRESHOLD = 0.01f;
    static constexpr float CLICK_TIME_TOLERANCE = 0.5f;
    static constexpr float MERGE_PADDING_INCREASE = -1.3f;
  };

  struct BoardAnimationSettings {
    // The moves of 0.25 seconds each have a constant of their own, so changing one leaves the
    // others as they are.
    static constexpr float SWAP_MOVE_DURATION = 0.25f;
    static constexpr float PUSH_MOVE_DURATION = 0.25f;
    static constexpr float SOURCE_MOVE_DURATION = 0.25f;
    static constexpr float REWARD_INVENTORY_MOVE_DURATION = 0.25f;
    static constexpr float MERGE_REWARD_MOVE_DURATION = 0.25f;
    static constexpr float MIRROR_EVOLVE_MOVE_DURATION = 0.25f;
    static constexpr float STORAGE_INVENTORY_MOVE_DURATION = 0.25f;
    static constexpr float MOVE_TO_ENTRY_DURATION = 0.1f;
    static constexpr float MERGE_MOVE_TO_ENTRY_DURATION = 0.08f;
    // At this factor an animation of one second is over in 1 / 1.2, about 0.83 seconds.
    static constexpr float MERGE_ANIMATION_SPEED = 1.2f;  // a factor
    static constexpr float DEFAULT_SCROLLING_DELAY = 1;
    static constexpr float DEFAULT_SCROLLING_DURATION = 2;
    // Together the two moves come to 0.5 + 0.3 = 0.8 seconds.
    static constexpr float ITEM_GENERATION_FIRST_MOVE_DURATION = 0.5f;
    static constexpr float ITEM_GENERATION_SECOND_MOVE_DURATION = 0.3f;
    // If the first move covers 0.85 to 0.95 of the way, 0.15 to 0.05 of it is left for the second.
    static constexpr float FIRST_MOVE_LERP_PERCENTAGE_MIN = 0.85f;  // shares of the way
    static constexpr float FIRST_MOVE_LERP_PERCENTAGE_MAX = 0.95f;
    static constexpr float ITEM_CUT_MOVE_DURATION = 0.25f;
  };

  // From which count on how many of them make a milestone; -1: no more.
  using Interval = std::pair<int, int>;
  struct SourceItemAnalytics {
    // By the rule above, milestones fall at 10, 20 and so on to 100, then 200 to 500, then 1000,
    // 2000 and on to 5000, then 10000, 20000 and so forth. The starts have to rise from pair to
    // pair, since each pair holds until the next one begins.
    static constexpr Interval Intervals[] = {{0, 10},      {100, 100},   {500, 500},
                                             {1000, 1000}, {5000, 5000}, {10000, 10000}};
  };
  struct MergeItemAnalytics {
    // Equal to the table of SourceItemAnalytics but separate from it, so a change there does not
    // reach this one.
    static constexpr Interval Intervals[] = {{0, 10},      {100, 100},   {500, 500},
                                             {1000, 1000}, {5000, 5000}, {10000, 10000}};
  };
  struct TimePlayedAnalytics {
    static constexpr int SESSION_INTERVAL_TIME = 60;
    // In seconds: every 30 up to five minutes, every minute up to ten, every five minutes up to an
    // hour, then hourly up to twelve hours. The -1 ends the milestones there.
    static constexpr Interval Intervals[] = {
        {0, 30}, {300, 60}, {600, 300}, {3600, 3600}, {43200, -1}};
  };

  struct PlayerEngagementAnalytics {
    static constexpr int SESSION_ENGAGEMENT_TIME = 1;
  };

  struct TapIndicator {
    static constexpr int BARREL_CATEGORY_ID = 100;
  };

  struct Energy {
    static constexpr float DELAY_BEFORE_SCREEN_APPEAR = 0.15f;
  };

  struct QuestIndicator {
    static constexpr float REFERENCE_SCREEN_HEIGHT = 35;
  };

  struct QuestRewardsDelivery {
    static constexpr float ITEM_REWARDS_DELAY = 0.25f;
    static constexpr float MINIMUM_ENDING_DELAY = 1.25f;
  };

  struct CameraDrag {
    static constexpr float SKIP_ANIMATION_PROXIMITY_VALUE = 1;
    static constexpr int ZOOM_SENSITIVITY_MULTIPLIER = 2048;
  };

  struct BoardItemInfoController {
    static constexpr float BUTTON_INTERACTION_FREEZE_TIME = 0.5f;
  };

  struct Toast {
    static constexpr int BOARD_FULL_TAPS = 2;
    static constexpr float BOARD_FULL_INTERVAL = 2;
  };

  struct SpecialStoreToast {
    static constexpr float SHOW_TO_HIDE_INTERVAL = 1.25f;
  };

  struct IncentivePopup {
    static constexpr float CLOSE_DELAY = 1;
  };

  struct CollectibleIndicator {
    // Family 902 at level 5, because levels are counted from 0 in the last three digits.
    static constexpr int ENERGY_ITEM_ID = 902004;
    // The id is spelled out again here, so changing ENERGY_ITEM_ID alone leaves the old one in
    // this list.
    static constexpr int EXCLUDED_COLLECTIBLES[] = {902004};
  };

  struct PlayerIAPTiers {
    // The largest finite float, which no finite time can exceed, so as an upper bound it sets no
    // limit.
    static constexpr float MAX_INGAME_TIME_VALUE = std::numeric_limits<float>::max();
  };

  struct Orders {
    static constexpr float ITEM_MOVEMENT_DELAY = 0.5f;
    static constexpr float DELIVERY_DELAY = 0.1f;

    struct RewardItems {
      // MergeRewardSettings takes its soft currency id from the same constant, so the two cannot
      // drift apart.
      static constexpr int SOFT_CURRENCY_REWARD_ID = kSoftCurrencyItemId;
      static constexpr int HARD_CURRENCY_REWARD_ID = kHardCurrencyItemId;
      static constexpr int ENERGY_REWARD_ID = kEnergyItemId;
      static constexpr int EXPERIENCE_REWARD_ID = kExperienceItemId;
    };

    // The id of a generated order. Saves and settings hold such ids, so it never changes.
    static int GenerateOrderHash(std::span<const int> objectives);
  };

  struct ItemCategories {
    // The numbers in these lists are the leading digits of item ids: 902004 / 1000 gives 902, the
    // entry in ENERGY_CATEGORIES.
    static constexpr int SOFT_CURRENCY_CATEGORIES[] = {901};
    static constexpr int HARD_CURRENCY_CATEGORIES[] = {900};
    static constexpr int ENERGY_CATEGORIES[] = {902};
    static constexpr int EXPERIENCE_CATEGORIES[] = {903};
    static constexpr int INFINITE_ENERGY_CATEGORIES[] = {604};
    static constexpr int TIME_BOOSTER_CATEGORIES[] = {204};
  };

  struct SMS {
    // The {0} is a place to fill in; the text is no usable path before that.
    static constexpr const char* IMAGES_FOLDER_PATH = "SMSImages/{0}";
    static constexpr float EMOJI_ANIMATION_CALL_INTERVAL = 3;
    static constexpr float OPEN_SMS_INTERVAL = 0.42f;
    static constexpr float CLOSE_SMS_INTERVAL = 0.45f;
    // A scale of 0 in one direction is enough to leave nothing to see. The portrait has it in
    // both, the bubble only in the second.
    static constexpr Vec2 RESET_PORTRAIT_SCALE = {0, 0};
    static constexpr Vec2 RESET_BUBBLE_SCALE = {0.5f, 0};
  };

  struct HighlightOverlay {
    static constexpr float MARGIN_EXCESS_WIDTH = 0.03f;
    static constexpr float MARGIN_EXCESS_HEIGHT = 0.03f;
    // Built from the two numbers above, so a change to either of them carries over.
    static constexpr Vec2 MARGIN_EXCESS = {MARGIN_EXCESS_WIDTH, MARGIN_EXCESS_HEIGHT};
  };

  struct Tutorial {
    // The tutorial acts are numbered in one run, prefix 999 and a suffix from 000 to 011. A new
    // act needs a suffix that is still free, or two tutorials would share an id.
    static constexpr int MAIN_TUTORIAL_ACT_ID = 999000;
    static constexpr int SOURCE_UPGRADE_TUTORIAL_ACT_ID = 999001;
    static constexpr int ENERGY_TUTORIAL_ACT_ID = 999002;
    static constexpr int SOURCE_RECHARGE_TUTORIAL_ACT_ID = 999003;
    static constexpr int INFO_BUTTON_TUTORIAL_ACT_ID = 999004;
    static constexpr int STORAGE_TUTORIAL_ACT_ID = 999005;
    static constexpr int BUBBLE_TUTORIAL_ACT_ID = 999006;
    static constexpr int STORE_TUTORIAL_ACT_ID = 999007;
    static constexpr int CHEST_TUTORIAL_ACT_ID = 999008;
    static constexpr int SECOND_SOURCE_UPGRADE_TUTORIAL_ACT_ID = 999009;
    static constexpr int RESTORATION_CUSTOMIZATION_TUTORIAL_ACT_ID = 999010;
    // An item's id, not an act's, although it stands among them.
    static constexpr int HC_ITEM_ID = kHardCurrencyItemId;
    static constexpr int ZIDEZADE_PASS_ENTER_TUTORIAL_ID = 999011;
    static constexpr int RechargeValidSourcesCategories[] = {100, 103, 106, 109};
  };

  struct HowToPlay {
    static constexpr int TARGET_QUEST_ID = 1;
  };

  // The id of an act is its prefix followed by a suffix of three digits.
  struct Acts {
    // An act's id is prefix * 1000 + suffix: prefix 997 with suffix 5 gives 997005. Three digits
    // of prefix and three of suffix make the six of SPECIAL_ACT_DIGIT_COUNT, so these numbers
    // depend on each other.
    static constexpr int TUTORIAL_ACT_PREFIX = 999;
    static constexpr int NEW_DAY_ACT_PREFIX = 998;
    static constexpr int SPECIAL_ORDER_ACT_PREFIX = 997;
    static constexpr int ACT_SUFFIX_DIGITS = 3;
    static constexpr int SPECIAL_ACT_DIGIT_COUNT = 6;
    static constexpr int FIRST_SPECIAL_ORDER_ID = 800;
    // The same id is written out in Tutorial as well, and the two have to stay equal.
    static constexpr int MAIN_TUTORIAL_ACT_ID = 999000;
    static constexpr float CHARACTER_ANIMATION_TRANSITION_DURATION = 0.1f;
    static constexpr float CHARACTER_ANIMATION_EXIT_TIME = 0.9f;
    static constexpr float CHARACTER_ANIMATION_DITHER_EFFECT_DURATION = 0.4f;
    static constexpr float CHARACTER_ANIMATION_DITHER_EFFECT_OFFSET = 0.4f;
    static constexpr float FADE_OUT_DELAY = 0.3f;
    static constexpr float CAMERA_ZOOM_DURATION = 0.4f;
  };

  struct IntroCutscene {
    static constexpr int INTRO_CUTSCENE_ANIMATIC_ID = 900000;
  };

  struct InputSettings {
    static constexpr int MAXIMUM_ALLOWED_TOUCH_WHEN_DRAGGING = 1;
  };

  struct Companion {
    static constexpr float DEFAULT_CLICK_DELAY = 0.25f;
  };

  // The id of an item is its family followed by three digits for its level, counted from 0.
  struct ItemSettings {
    // The functions below write the matching factor 1000 themselves, so a change to this number
    // alone does not alter how they split an id.
    static constexpr int ID_DIGITS = 3;
    static constexpr int CATEGORY_DIGITS = 3;

    // For id 902004 the digits are 4, the level is 5, the family is 902, and GetItemValue gives 1
    // << 4 = 16.
    static constexpr int GetItemDigits(int id) { return id % 1000; }
    static constexpr int GetItemLevel(int id) { return id % 1000 + 1; }
    static constexpr int GetItemFamily(int id) { return id / 1000; }
    // The reverse of the two functions above: family 902 and level 5 give 902000 + 5 - 1 = 902004.
    // The level has to be from 1 to 1000; level 0 would give 901999, an id of the family before.
    static constexpr int GetItemId(int family, int level) { return family * 1000 + level - 1; }
    // In items of level 1, of which it was merged; up to level 31.
    static constexpr int GetItemValue(int id) { return 1 << GetItemDigits(id); }
  };

  struct Customizations {
    // Both prefixes below have two digits, and as the smallest and the largest such number they
    // leave 11 to 98 between them.
    static constexpr int PREFIX_DIGITS = 2;
    static constexpr int SIMPLE_CUSTOMIZATION_PREFIX = 10;
    static constexpr int PREMIUM_CUSTOMIZATION_PREFIX = 99;
  };

  struct SaveStates {
    // The dot is part of the text, so it is appended to a name without another one.
    static constexpr const char* SAVE_FORMAT = ".json";
    static constexpr const char* INVALID_SAVE_STATES[] = {"Cloud/CloudSave"};
    static constexpr int PAGE_SAVES_LIMIT = 5;
    static constexpr const char* SERVER_MESSAGE = "Downloading saves from Firebase ";
  };

  struct GameVitals {
    static constexpr int FPS_SAMPLES_CAPACITY = 60;
  };

  struct ContextChangeTransition {
    static constexpr float FAKE_INTERPOLATION_DURATION = 1;
    static constexpr float FAKE_PROGRESS_STEP = 0.4f;
    // Two steps of 0.4 make 0.8 and a third would pass this limit, which itself stays short of a
    // full 1.
    static constexpr float MAX_FAKE_INTERPOLATION_VALUE = 0.89f;
    static constexpr float MINIMUM_LOADING_DURATION = 1;
    static constexpr int NUMBER_OF_TIPS = 4;
  };

  struct ZidezadePassEvent {
    static constexpr int DEFAULT_SKIN_ID = 0;
    static constexpr float CLAIMED_ITEM_OPACITY = 0.75f;
  };

  struct DashEvent {
    // The text keys below contain "skin0" as plain letters, so another id here does not change
    // which texts are named.
    static constexpr int SKIN_ID = 0;
    static constexpr const char* TITLE_TEXT = "Main/dash_event_skin0_title";
    static constexpr const char* DESCRIPTION_TEXT = "Main/dash_event_skin0_description";
    static constexpr const char* COMPLETED_MESSAGE_TEXT = "Main/dash_event_skin0_completed_message";
    static constexpr const char* ENDED_MESSAGE_TEXT = "Main/dash_event_skin0_ended_message";
  };

  struct FindingsEvent {
    static constexpr float PACK_DISAPPEAR_INTERVAL = 0.5f;
    static constexpr float PACK_APPEAR_INTERVAL = 0.7f;
  };

  struct CustomizationIndicator {
    static constexpr float UPPER_BOUND_IN_PIXELS = 55;
  };

  struct ItemMovement {
    // The LINEAR and NO_ values are the neutral ones: height 0 leaves the path straight, factor 1
    // keeps the size, and a zero offset ends on the target itself.
    static constexpr float LINEAR_PATH_ARC_HEIGHT = 0;
    static constexpr float DEFAULT_ARC_HEIGHT = 1.66f;
    static constexpr float NO_SIZE_INCREASE_MULTIPLIER = 1;
    static constexpr float DEFAULT_SIZE_INCREASE_MULTIPLIER = 1.85f;
    static constexpr Vec2 NO_DESTINATION_OFFSET = {0, 0};
    static constexpr Vec2 DEFAULT_DESTINATION_OFFSET = {0, 20};
  };

  struct OrderItemSelector {
    // Family 101 at level 2 by the scheme in ItemSettings.
    static constexpr int DEFAULT_ITEM_ID = 101001;
    static constexpr int MAX_ORDER_SIZE = 3;
  };

  struct ZidezadeClash {
    static constexpr const char* PLAYER_STRING = "Player";
    // The two bounds enclose exactly the numbers of four digits, so an id between them always has
    // the same length.
    static constexpr int MIN_FAKE_ID = 1000;
    static constexpr int MAX_FAKE_ID = 9999;
  };

  struct SideNotification {
    static constexpr float WAIT_TIME = 0.5f;
    static constexpr float CARD_ACTIVE_INITIAL_TIME = 3.5f;
    static constexpr float CARD_ACTIVE_ADDITION_TIME = 1;
    static constexpr float CARD_ANIMATION_TIME = 0.3f;
    // Three times CASCADE_DELAY: steps of 0.08 give 0.08, 0.16 and 0.24, and from there on the
    // limit holds.
    static constexpr float MAX_CASCADE_DELAY = 0.24f;
    static constexpr float CASCADE_DELAY = 0.08f;
    static constexpr float APPEAR_CASCADE_REDUCE_TIME = 0.03f;
    static constexpr float MIN_ANIMATION_TIME = 0.05f;
  };

  struct SuperCharge {
    // With a cost of 2 filled in, this reads "x2".
    static constexpr const char* ENERGY_COST_FORMAT = "x{0}";
  };

  struct RewardInventory {
    static constexpr RewardSource InstantAddSources[] = {
        RewardSource::Event, RewardSource::RandomTreasure, RewardSource::LiveOps,
        RewardSource::DailyRewards, RewardSource::DeliverableSources};
  };

  struct Board {
    // Seven by nine makes 63 slots.
    static constexpr int SUPPORTED_SLOT_COUNT_WIDTH = 7;
    static constexpr int SUPPORTED_SLOT_COUNT_HEIGHT = 9;
  };

  struct LayoutRebuild {
    // Counted in frames, so the real time depends on the frame rate: about 67 milliseconds at 60
    // frames a second, 133 at 30.
    static constexpr int GLOBAL_LAYOUT_REBUILD_WAIT_FRAMES = 4;
  };

  struct MultipleEarnedItem {
    static constexpr float ANIMATION_DELAY = 1;
  };

  struct IAPAdditionalDataParams {
    static constexpr const char* INGAME_TIME_KEY = "ingame_time";
  };

  // Names of events for those who place the ads.
  struct ApplovinEventsSettings {
    // Whoever receives these events knows them by their text: a constant can be renamed freely,
    // but a changed text arrives as a different event.
    static constexpr const char* EVENT_LEVEL_START = "level_start";
    static constexpr const char* EVENT_LEVEL_COMPLETE = "level_complete";
    static constexpr const char* EVENT_VIRTUAL_RESOURCE_TRANSACTION =
        "virtual_resource_transaction";
    static constexpr const char* EVENT_TUTORIAL_COMPLETE = "tutorial_complete";
    static constexpr const char* EVENT_ENERGY_DEPLETED = "energy_depleted";
    static constexpr const char* EVENT_USE_PROP = "use_prop";
    static constexpr const char* EVENT_GAME_SHOP_ENTER = "game_shop_enter";
  };
};
