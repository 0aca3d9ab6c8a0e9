/*
 * Holds the views that make up a quest card, and the record of its icon settings. The views find
 * their parts by name in the layout and take ready texts, ratios and sprites; none works them out
 * from a quest, so that is the caller's part. QuestUIElement is the card itself, and the objective
 * views are pieces filled on their own.
 */
#pragma once

#include <string>
#include <string_view>

#include "base/fields.h"
#include "quests/quest_model.h"
#include "ui/view/widgets/colored_button_ui.h"
#include "ui/view/widgets/fill_bars.h"
#include "ui/view/widgets/notification_icon_view.h"

// The small views of a quest as a card in a list, "Quests/Card". No screen has such a list yet.

class QuestProgressContainerView : public View {
 public:
  using View::View;
  void SetProgress(std::string_view text);
  void SetAsInProgress() { ShowComplete(false); }
  void SetAsComplete() { ShowComplete(true); }

 private:
  // Both states go through here, so turning one half on turns the other off.
  void ShowComplete(bool isComplete);

  Part<Text> inProgress_{*this, "inProgress"};
  Part<Object> complete_{*this, "complete"};
  Part<Text> completeText_{*this, "completeText"};
};

// One objective: an icon beside a progress block. The entry does not relay the block's setters;
// callers reach them through Progress().
class QuestObjectiveEntryView : public View {
 public:
  using View::View;
  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  QuestProgressContainerView& Progress() const { return *progress_; }

 private:
  Part<Image> icon_{*this, "icon"};
  Part<QuestProgressContainerView> progress_{*this, "progress"};
};

class QuestCurrencyObjectiveView : public View {
 public:
  using View::View;
  void SetDescription(std::string_view text) { description_->SetText(text); }
  // The ratio goes to the bar as it comes, so the caller divides and deals with a goal of zero.
  void SetFillRatio(float ratio) { fillBar_->SetFillRatio(ratio); }

 private:
  Part<Text> description_{*this, "description"};
  Part<FillBar> fillBar_{*this, "fillBar"};
};

class QuestLevelObjectiveView : public View {
 public:
  using View::View;
  // Takes text, not a number: the caller formats the level.
  void SetLevel(std::string_view text) { level_->SetText(text); }
  void SetDescription(std::string_view text) { description_->SetText(text); }

 private:
  Part<Text> level_{*this, "level"};
  Part<Text> description_{*this, "description"};
};

class GoToStationView : public View {
 public:
  using View::View;
  void Show() { GetObject().SetActive(true); }
  void Hide() { GetObject().SetActive(false); }
  // The wording goes into the button's price text, so the button cannot show a price there as
  // well.
  void SetButtonText(std::string_view text) { button_->SetPriceText(text); }
  // Hands out the button's own event, so listeners are tied to the button and not to a relay in
  // this view.
  const Event<>& OnGoToStationClick() const { return button_->OnClick; }

 private:
  Part<ColoredButtonUI> button_{*this, "button"};
};

// The card as a whole. As an IInteractable it has no state of its own: both the question and the
// order go to the open button, which also supplies OnClick.
class QuestUIElement : public View, public IInteractable {
 public:
  using View::View;

  // Only stores the quest. Name, look, colour and notification are set by separate calls, which
  // have to be made again when the card gets another quest.
  void Setup(QuestPtr quest) { quest_ = std::move(quest); }
  const QuestPtr& Quest() const { return quest_; }
  void SetAsItemQuest() { ShowLevel(false); }
  void SetAsLevelQuest() { ShowLevel(true); }
  void SetQuestName(std::string_view name, bool isCentralized);
  void SetNewQuestNotificationActive(bool isActive);

  void SetButtonColor(ButtonColors color) { open_->SetButtonColor(color); }
  bool IsInteractable() const override { return open_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override { open_->SetInteractable(isInteractable); }
  const Event<>& OnClick() const { return open_->OnClick; }

 private:
  // One flag drives the objectives, the level block and the background skin, so the three cannot
  // disagree.
  void ShowLevel(bool showsLevel);

  Part<Panel> background_{*this, "background"};
  Part<Text> name_{*this, "name"};
  Part<Text> centralName_{*this, "centralName"};
  Part<ColoredButtonUI> open_{*this, "open"};
  Part<NotificationIconView> notification_{*this, "notification"};
  Part<Object> objectives_{*this, "objectives"};
  // A layout may leave this out, so test it before use. ShowLevel() then still hides the
  // objectives and changes the skin.
  OptionalPart<QuestLevelObjectiveView> level_{*this, "levelObjective"};
  QuestPtr quest_;
};

struct QuestIconDatabase {
  static constexpr const char* kName = "QuestIconDatabase";
  std::string stadiumSprite = {};
  std::string stadiumBackgroundColor = {};  // "#RRGGBB"
  std::string defaultIconBackgroundColor = {};

  // Ties each member to its key in the data. The first key differs from its member: "sprite" fills
  // stadiumSprite. Members can be renamed freely, but a changed key no longer matches existing
  // data.
  static constexpr auto fields =
      Fields(Field{"sprite", &QuestIconDatabase::stadiumSprite},
             Field{"stadiumBackgroundColor", &QuestIconDatabase::stadiumBackgroundColor},
             Field{"defaultIconBackgroundColor", &QuestIconDatabase::defaultIconBackgroundColor});
};
