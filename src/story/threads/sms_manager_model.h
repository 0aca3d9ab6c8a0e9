#pragma once

#include <string>
#include <variant>
#include <vector>

#include "base/event.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"
#include "config/settings.h"
#include "story/threads/sms_settings.h"

class IAnalyticsManager;
class ILocalizationProvider;

// A line as it is shown: translated, its speaker looked up.
struct SMSMessageConfig {
  std::string text;
  std::string characterName;
  CharacterId character;
  CharacterReactionId reaction;
  bool isShadowPortrait = false;
  SMSEmojiId emoji = SMSEmojiId::NoEmoji;
  SMSBubbleType bubbleType = {};
};

struct SMSImageConfig {
  std::string imagePath;
};

using SMSBubbleConfig = std::variant<SMSMessageConfig, SMSImageConfig>;

// Plays a thread by radio, bubble by bubble. Nothing of it is saved.
class SMSManagerModel {
 public:
  SMSManagerModel(const ISettings<SMSCatalogSettings>& catalog,
                  const CharactersDatabase& characters, const CharacterReactionsDatabase& reactions,
                  const ILocalizationProvider& texts, IAnalyticsManager& analytics)
      : catalog_(catalog),
        characters_(characters),
        reactions_(reactions),
        texts_(texts),
        analytics_(analytics) {}

  bool StartDialog(int chatId);  // false: there is no such thread
  void ShowNext();               // the next bubble, or the end
  void TriggerDialogClose();     // the player has read it
  void TriggerDialogSkip();

  Event<int> OnDialogStart;
  Event<SMSBubbleConfig> OnDialogUpdated;
  Event<> OnDialogEnd;  // at each ShowNext after the last bubble
  Event<> OnDialogClose;

 private:
  SMSMessageConfig ConfigOf(const SMSMessageSettings& line) const;

  const ISettings<SMSCatalogSettings>& catalog_;
  const CharactersDatabase& characters_;
  const CharacterReactionsDatabase& reactions_;
  const ILocalizationProvider& texts_;
  IAnalyticsManager& analytics_;
  int currentSMSId_ = 0;
  std::vector<SMSBubbleConfig> bubbles_;
  size_t nextBubble_ = 0;
};
