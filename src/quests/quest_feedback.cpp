/*
 * Ties vibration and sound to two events of the quest model, for as long as the object lives.
 */
#include "quests/quest_feedback.h"

#include "quests/quest_manager_model.h"
#include "sound/sound_effects_model.h"
#include "ui/special_effects_config_settings.h"

QuestFeedback::QuestFeedback(const QuestManagerModel& quests, ISoundEffectsModel& sounds,
                             IHapticsManagerModel& haptics,
                             const ISettings<SpecialEffectsConfigSettings>& effects) {
  // The handlers capture by reference, so the services must outlive this object. Settings are read
  // at each event.
  subscriptions_ += quests.OnQuestProgressCompleted.Subscribe(
      [&](int) { haptics.Vibrate(effects->hapticsSettings.questReadyFeedback); });
  subscriptions_ += quests.OnQuestPaid.Subscribe([&] {
    sounds.PlayQuestComplete();
    haptics.Vibrate(effects->hapticsSettings.questCompleteFeedback);
  });
}
