#pragma once

#include "config/settings.h"

class IHapticsManagerModel;
class ISoundEffectsModel;
class QuestManagerModel;
struct SpecialEffectsConfigSettings;

// What the player hears and feels when a quest can be paid, and when it is.
class QuestFeedback {
 public:
  QuestFeedback(const QuestManagerModel& quests, ISoundEffectsModel& sounds,
                IHapticsManagerModel& haptics,
                const ISettings<SpecialEffectsConfigSettings>& effects);

 private:
  Subscriptions subscriptions_;
};
