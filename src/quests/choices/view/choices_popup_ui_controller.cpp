/*
 * Drives the choice popup from the model's events. Opening fills in the question, a click on a
 * button goes to the model as an index, and the decision event that comes back swaps the question
 * for its outcome. A tap then starts a coroutine that hands over rewards and setbacks, waits for
 * them, and closes through the model, whose event hides the popup.
 */
#include "quests/choices/view/choices_popup_ui_controller.h"

#include "base/log.h"
#include "board/discovery/item_progression_model.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/flights/flight_space.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "economy/collect_announcer.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "quests/choices/choice_model.h"
#include "quests/choices/choices_manager.h"
#include "quests/choices/view/choices_popup_ui_view.h"
#include "toolkit/localization_provider.h"

namespace {

constexpr double kSetbackFeedbackSeconds = 1.55;

}  // namespace

ChoicesPopupUIController::ChoicesPopupUIController(
    IChoicesManagerModel& model, const ILazy<Ref<ChoicesPopupUIView>>& view,
    const CharactersSpriteDatabase& portraits, const CharacterReactionsDatabase& reactions,
    const ILocalizationProvider& texts, const RewardUtils& rewardRows,
    ItemProgressionModel& itemPage, CollectAnnouncer& collected,
    const CollectibleItemMoveModel& flights, ICoroutineRunner& runner)
    : model_(model),
      view_(view),
      portraits_(portraits),
      reactions_(reactions),
      texts_(texts),
      rewardRows_(rewardRows),
      itemPage_(itemPage),
      collected_(collected),
      flights_(flights),
      feedback_(runner) {}

void ChoicesPopupUIController::Initialize() {
  subscriptions_ += model_.OnOpen.Subscribe([this] { Enable(); });
  // Relies on the active choice and its selected decision being set by the time the event is
  // raised, as both are dereferenced unchecked.
  subscriptions_ += model_.OnDecisionTaken.Subscribe(
      [this] { ShowOutcome(*model_.ActiveChoice()->SelectedDecision()); });
  subscriptions_ += model_.OnDecisionFlowFinished.Subscribe([this] { Disable(); });
}

// Hooks up the view's events on the first call. The check has to come before Value(), which
// creates the popup; without it each call would subscribe again, and one click would be handled
// several times.
ChoicesPopupUIView& ChoicesPopupUIController::View() {
  if (!view_.IsValueCreated()) {
    const ChoicesPopupUIView& view = *view_.Value();
    subscriptions_ += view.OnDecisionClick.Subscribe(
        [this](int index) { model_.ActiveChoice()->Interact(index); });
    subscriptions_ += view.OnInfoClick.Subscribe([this](int itemId) { itemPage_.Open(itemId); });
    subscriptions_ += view.OnAttemptClose().Subscribe([this] { HandleAttemptClose(); });
  }
  return *view_.Value();
}

void ChoicesPopupUIController::Enable() {
  // A choice that is not pending is finished at once, so whoever waits for OnDecisionFlowFinished
  // still hears it. Disable then runs without creating a popup that was never shown.
  if (model_.GetActiveChoiceStatus() != ChoiceStatus::Pending) {
    return model_.OnCloseChoiceInteract();
  }
  const ChoiceSettings& choice = model_.ActiveChoice()->Settings();
  const CharacterReactionId& face = reactions_.GetSpecialReaction(CharacterReactionType::Choices);
  View().SetTitleText(texts_.GetTranslation("Choices/title"));
  ShowDecisions(choice);
  View().Show(portraits_.Get(choice.character, face.reaction));
}

void ChoicesPopupUIController::Disable() {
  if (view_.IsValueCreated()) View().Hide();
}

// Buttons keep the order of the decisions, because the index of a clicked button is passed to
// Interact unchanged.
void ChoicesPopupUIController::ShowDecisions(const ChoiceSettings& choice) {
  std::vector<std::string> buttons;
  for (const ChoiceDecisionSettings& decision : choice.decisions) {
    buttons.push_back(texts_.GetTranslation(decision.decisionButtonTerm));
  }
  View().ShowDecisions(texts_.GetTranslation(choice.choiceSummaryTerm), buttons);
}

void ChoicesPopupUIController::ShowOutcome(const ChoiceDecisionSettings& decision) {
  const std::vector<OutcomeSettings>& outcomes = decision.decisionOutcomes;
  // Must come before the loop: this call makes enough cards, and Reward(i) throws for an index
  // that has none.
  View().ShowOutcome({texts_.GetTranslation(decision.decisionCompleteTerm),
                      texts_.GetTranslation(decision.decisionOutcomeTerm)},
                     decision.outcomeEmoji, outcomes.size());
  for (size_t i = 0; i < outcomes.size(); ++i) {
    ChoicesRewardEntryView& card = View().Reward(i);
    // Cards are reused from choice to choice, so the info button and the outline are set afresh
    // for each outcome. Every status except Negative gets the positive outline.
    card.SetInfoButtonActive(false);
    card.UpdateOutlineSprite(decision.outcomeStatus != OutcomeStatus::Negative);
    rewardRows_.SetupOutcome(outcomes[i], card);
  }
}

void ChoicesPopupUIController::HandleAttemptClose() {
  const ChoiceModel* choice = model_.ActiveChoice();
  // Taps count for nothing until a decision is selected, nor while the feedback runs. A second
  // start would collect the same rewards again.
  if (!choice || !choice->SelectedDecision() || feedback_.IsRunning()) return;
  View().SetTapToContinueActive(false);
  feedback_.Start(PlayFeedback(*choice->SelectedDecision()));
}

// Takes the decision by value: the coroutine keeps its own copy across the waits, whatever becomes
// of the active choice meanwhile.
Routine ChoicesPopupUIController::PlayFeedback(ChoiceDecisionSettings decision) {
  // Each collected item or setback adds one and each stopped movement takes one away. Two items
  // collected give 2, and the wait ends after the second has landed. The subscriptions are locals,
  // so counting stops when the coroutine ends.
  int flying = 0;  // only what has taken off is waited for
  const Subscription came = collected_.OnItemCollected.Subscribe([&](const auto&) { ++flying; });
  const Subscription went =
      collected_.OnChoiceSetbackCollected.Subscribe([&](const auto&) { ++flying; });
  const Subscription arrived = flights_.OnMovementStopped.Subscribe([&] { --flying; });

  bool hasSetback = false;
  for (size_t i = 0; i < decision.decisionOutcomes.size(); ++i) {
    const OutcomeSettings& outcome = decision.decisionOutcomes[i];
    const Rect icon = View().Reward(i).Icon().GetObject().WorldRect();
    // The reward is looked at first, so an outcome that held both would give its reward and skip
    // the setback. One with neither is logged and passed over, and the popup can still close.
    if (outcome.reward) {
      // The flight starts from the card: its icon's centre is taken from screen to flight space
      // and from there to the ground.
      const Vec3 origin = FlightToGround(ScreenToFlight(icon.Center()));
      collected_.Collect(origin, *outcome.reward, RewardType::Choices);
    } else if (outcome.setback) {
      collected_.SetbackCollect(icon, *outcome.setback);
      hasSetback = true;
    } else {
      LogError("Invalid outcome settings format");
    }
  }

  // The two waits follow each other. With a setback, a flight that lands after 1 second still
  // leaves the popup open until 1.55, while one that lands after 2 seconds keeps it open until 2.
  if (hasSetback) co_await Seconds(kSetbackFeedbackSeconds);
  // Not a test for exactly zero, since a flight that took off before the counting began can land
  // during it and bring the count to -1.
  co_await Until([&] { return flying <= 0; });
  model_.OnCloseChoiceInteract();
}
