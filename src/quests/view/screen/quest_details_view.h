/*
 * Describes the quest screen as a tree of named parts, with small setters that take ready texts
 * and sprites. The screen holds the card and, below it, a nested view for the objectives, which
 * has the two buttons. Nothing here knows the quest model's rules: the content class decides what
 * is written, and the controller subscribes to the buttons and to the closing. The colours come
 * from a database with one entry per state.
 */
#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "quests/choices/choices_manager.h"
#include "quests/choices/view/quest_day_element_choice_indicator.h"
#include "quests/quest_model.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/fill_bars.h"

struct QuestDetailsGradientsEntry {
  QuestState state = {};
  std::string skin = {};

  // Ties the names in the data to the members; a member that is renamed keeps its name in the data
  // as long as the string stays.
  static constexpr auto fields = Fields(Field{"state", &QuestDetailsGradientsEntry::state},
                                        Field{"skin", &QuestDetailsGradientsEntry::skin});
};

// The colours of a quest's card.
struct QuestDetailsDatabase {
  static constexpr const char* kName = "QuestDetailsDatabase";
  // Searched from the front: of two entries with the same state the first one counts. Every state
  // a quest can be shown in needs an entry.
  std::vector<QuestDetailsGradientsEntry> entries = {};

  const QuestDetailsGradientsEntry& GetByState(QuestState state) const;  // throws without one

  static constexpr auto fields = Fields(Field{"entries", &QuestDetailsDatabase::entries});
};

// What stands below the card: a bar, the button that pays, or a word.
class QuestDetailsObjectivesUIView : public View {
 public:
  using View::View;

  // Shows the one part that fits the state and hides the other three.
  void ChangeState(QuestState state);
  // Takes the raw amounts, such as 30 of 120; the bar works out how full it is.
  void SetProgress(int current, int goal, std::string_view icon);
  ColoredButtonUI& CompleteButton() const { return *completeButton_; }
  ColoredButtonUI& BackToBoardButton() const { return *backToBoardButton_; }

 private:
  Part<Object> locked_{*this, "locked"};
  Part<Object> completed_{*this, "completed"};
  // The string is the name the part is bound by, and it can differ from the member's, as here.
  // Change it only together with the layout.
  Part<ColoredButtonUI> completeButton_{*this, "pay"};
  Part<Object> inProgress_{*this, "inProgress"};
  Part<TextContinuousFillBarUI> fillBar_{*this, "fillBar"};
  Part<Image> fillBarIcon_{*this, "fillBarIcon"};
  Part<ColoredButtonUI> backToBoardButton_{*this, "backToBoard"};
};

class QuestDetailsUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "quest-detail"; }

  // Empty places for the stops of the day and the rows of rewards, which other controllers fill.
  Object& QuestDaysContainer() const { return *days_; }
  Object& RewardsContainer() const { return *rewards_; }
  QuestDetailsObjectivesUIView& ObjectivesView() const { return *objectives_; }

  // The card and the message exclude each other. The texts of the card are not cleared, so it
  // holds those of the last quest while it is hidden.
  void SetHasQuest(bool hasQuest);  // else it says that all is done
  void SetQuestTitle(std::string_view text) { title_->SetText(text); }
  void SetQuestCharacterIcon(std::string_view sprite) { portrait_->SetSprite(sprite); }
  void SetCurrentDayText(std::string_view text) { day_->SetText(text); }
  void UpdateSoftCurrencyWallet(std::string_view text) { coins_->SetText(text); }
  void SetPurseInFront(bool isInFront);  // of the top bar, which rises while coins fly
  void SetStateGradients(const QuestDetailsGradientsEntry& entry) { card_->SetSkin(entry.skin); }
  void SetChoiceStatus(ChoiceStatus status);
  // Only the opacity changes: the screen still counts as open, and no closing event is raised.
  void StepAside(bool isAside) { GetObject().opacity = isAside ? 0 : 1; }  // for a question
  void CallQuestCompleteAnimations() { activeQuest_->Play("QuestComplete"); }

 private:
  Part<Object> days_{*this, "days"};
  Part<Text> day_{*this, "day"};
  Part<Object> purse_{*this, "purse"};
  Part<Text> coins_{*this, "coins"};
  // A clip player and not a plain object, because the whole card plays the animation of a
  // completed quest.
  Part<ClipPlayer> activeQuest_{*this, "activeQuest"};
  Part<Object> noMoreQuests_{*this, "noMoreQuests"};
  Part<Panel> card_{*this, "card"};
  Part<Image> portrait_{*this, "portrait"};
  Part<Text> title_{*this, "title"};
  Part<QuestDayElementChoiceIndicator> choice_{*this, "choice"};
  Part<Object> rewards_{*this, "rewards"};
  Part<QuestDetailsObjectivesUIView> objectives_{*this, "objectives"};
};

// Free of the screen's class, so that any view with such an indicator can apply the same rule.
void ShowChoiceStatus(QuestDayElementChoiceIndicator& indicator, ChoiceStatus status);
