#pragma once

#include <optional>
#include <string>
#include <vector>

#include "values/outcome_settings.h"

class BoardItemDatabase;
class IBoardItemSettingsProvider;
class ILocalizationProvider;
class IRewardEntryView;
struct CardPackDatabase;

struct RewardRowStyle {
  bool enableText = true;
  bool simplifiedText = true;  // "+3"; else the reward is named
  bool useEmoji = false;       // for coins, gems and energy
  float emojiSize = 1;
  bool isHighlighted = false;
};

// Decides for every kind of reward and setback which picture and text a row shows; one for the game
// session. An item that the game does not have has the picture of a missing one.
class RewardUtils {
 public:
  RewardUtils(const IBoardItemSettingsProvider& catalog, const BoardItemDatabase& pictures,
              const CardPackDatabase& packs, const ILocalizationProvider& texts)
      : catalog_(catalog), pictures_(pictures), packs_(packs), texts_(texts) {}

  // Without those that the game does not have.
  std::vector<GenericRewardSettings> Existing(std::vector<GenericRewardSettings> rewards) const;

  // What one of it pays when it is collected, "+45" and the picture of energy; else nothing.
  std::string WorthOf(int itemId) const;

  void SetupReward(const GenericRewardSettings& reward, IRewardEntryView& view,
                   const RewardRowStyle& style = {}) const;
  void SetupSetback(const GenericSetbackSettings& setback, IRewardEntryView& view,
                    const RewardRowStyle& style = {}) const;
  void SetupOutcome(const OutcomeSettings& outcome, IRewardEntryView& view,
                    const RewardRowStyle& style = {}) const;  // an empty one is only logged

 private:
  struct Row {
    IRewardEntryView& view;
    const RewardRowStyle& style;
    const char* sign;
  };

  void ShowItem(const Row& row, const ItemRewardSettings& item, std::optional<int> boardId) const;
  bool TryShowCounted(const Row& row, const GenericRewardSettings& reward, int spriteId) const;
  void ShowCurrency(const Row& row, const CurrencyRewardSettings& currency, int spriteId) const;
  void ShowAmount(const Row& row, int amount, const char* term) const;
  void ShowIcon(const Row& row, int spriteId, const std::string& emojiTag = {}) const;

  const IBoardItemSettingsProvider& catalog_;
  const BoardItemDatabase& pictures_;
  const CardPackDatabase& packs_;
  const ILocalizationProvider& texts_;
};
