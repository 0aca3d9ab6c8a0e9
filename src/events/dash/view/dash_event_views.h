/*
 * Declares the pictures of each look and the views that wear them: the screens, one step of the
 * track and the order card. The screens inherit SetVisuals from DashEventScreen and differ in
 * their parts and in ShowsProgress. Parts are bound by name to their owner, so a name here must
 * match the object it stands for. The step and the card are plain views that their controllers
 * fill.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "base/fields.h"
#include "events/view/event_screen.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/interactable.h"
#include "ui/view/widgets/fill_bars.h"

class ILocalizationProvider;
struct DashEventVisuals;

// The pictures of one look.
struct DashEventSkinDatabaseEntry {
  // SetVisuals looks a look up by this, with the skinId of the visuals.
  int id = {};
  std::string portrait = {};
  std::string folderStart = {};     // in front of him, before it begins
  std::string folderProgress = {};  // and below the track
  std::string background = {};
  std::string progressBackground = {};
  std::string rewardBox = {};  // behind the next reward; may be empty

  using Self = DashEventSkinDatabaseEntry;
  // Pairs each member with its key in the data; a new picture needs a line here as well.
  static constexpr auto fields = Fields(
      Field{"id", &Self::id}, Field{"portrait", &Self::portrait},
      Field{"folderStart", &Self::folderStart}, Field{"folderProgress", &Self::folderProgress},
      Field{"background", &Self::background},
      Field{"progressBackground", &Self::progressBackground}, Field{"rewardBox", &Self::rewardBox});
};

struct DashEventSkinDatabase {
  static constexpr const char* kName = "DashEventSkinDatabase";
  // Find hands out a pointer to one of these, so changing the list can leave that pointer
  // dangling.
  std::vector<DashEventSkinDatabaseEntry> entries = {};

  const DashEventSkinDatabaseEntry* Find(int id) const;  // null is logged

  static constexpr auto fields = Fields(Field{"entries", &DashEventSkinDatabase::entries});
};

// What the three screens share.
class DashEventScreen : public TimedEventScreen {
 public:
  using TimedEventScreen::TimedEventScreen;

  // False: there is no such look, and everything stays as it was.
  bool SetVisuals(const DashEventVisuals& visuals, const DashEventSkinDatabase& skins,
                  const ILocalizationProvider& texts);

 protected:
  // True picks folderProgress and progressBackground in SetVisuals, false folderStart and
  // background.
  virtual bool ShowsProgress() const { return false; }

 private:
  Part<Text> titleText_{*this, "titleText"};
  Part<Image> portrait_{*this, "portrait"};
  Part<Image> folder_{*this, "folder"};
  Part<Image> background_{*this, "background"};
  // May be missing from a view; SetVisuals checks before using it.
  OptionalPart<Image> rewardBox_{*this, "rewardBox"};
};

// Adds no parts of its own: title, portrait, folder and background are enough, in the pictures for
// the start.
class DashEventPreviewUIView : public DashEventScreen {
 public:
  using DashEventScreen::DashEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-preview-ui-view"; }
};

class DashEventStartUIView : public DashEventScreen {
 public:
  using DashEventScreen::DashEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-start-ui-view"; }

  Part<Text> descriptionText{*this, "descriptionText"};
  Part<Button> acceptButton{*this, "acceptButton"};
  Part<Button> rayCastBlocker{*this, "rayCastBlocker"};  // all around the window
};

class DashEventRewardTrackUIView : public DashEventScreen {
 public:
  using DashEventScreen::DashEventScreen;
  std::string UIId() const override { return "zidezade-pass-event-reward-track-ui-view"; }

  // These two are the ways into ShowEnded, so a running event can't be shown as completed.
  void SetInProgress() { ShowEnded(false, false); }
  void SetEnded(bool hasCompleted) { ShowEnded(true, hasCompleted); }

  Part<Text> speechBubbleText{*this, "speechBubbleText"};
  Part<Object> pointsContainer{*this, "pointsContainer"};
  Part<Image> eventItemIcon{*this, "eventItemIcon"};
  // Its object must also carry a Panel, whose skin ShowEnded changes.
  Part<TextContinuousFillBarUI> progressFillbar{*this, "progressFillbar"};
  Part<Object> rewardIcons{*this, "rewardIcons"};
  Part<Button> participateButton{*this, "participateButton"};

 protected:
  bool ShowsProgress() const override { return true; }

 private:
  void ShowEnded(bool isEnded, bool hasCompleted);

  Part<Object> timerContainer_{*this, "timerContainer"};
  Part<Object> endedText_{*this, "eventEndedTextContainer"};
};

// One step of the track.
class DashEventPointsEntryUIView : public View {
 public:
  using View::View;

  // The numbers index states_, so a new state needs its part at the same place there.
  enum class State { Default, Current, Claimed, Missed, Special, SpecialClaimed };

  void Show(State state);
  void SetSide(bool isRight);  // the others stand on the left
  // The controller passes 1 for a reached step and 0 for one beyond the next.
  void SetBar(bool isShown, float fill);
  Object& RewardIcons() const { return *rewardIcons_; }

 private:
  Part<Object> side_{*this, "side"};
  // Must stay before stem_ and fill_, which are looked up inside it during construction.
  Part<FillBar> bar_{*this, "bar"};
  Part<Image> stem_{*bar_, "stem"};
  Part<Image> fill_{*bar_, "fill"};
  Part<Object> rewardIcons_{*this, "rewardIcons"};
  // In the order of State.
  Part<Object> states_[6] = {{*this, "default"}, {*this, "current"}, {*this, "claimed"},
                             {*this, "missed"},  {*this, "special"}, {*this, "specialClaimed"}};
};

// The event's card, first in the strip of orders.
class DashEventUniqueOrderView : public View, public IInteractable {
 public:
  using View::View;

  // Also restarts the ready clips, so a call on a card that is already ready plays them from the
  // start again.
  void SetReady(bool isReady);
  // Cancels the idle clip that SetReady may have lined up.
  void PlayShow();
  Object& ParticlePivot() const { return *particlePivot_; }

  // Speaks for both buttons, since SetInteractable sets them together.
  bool IsInteractable() const override { return completeButton->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;

  // The controller writes the time left here.
  Part<Text> descriptionText{*this, "descriptionText"};
  Part<Text> requirementText{*this, "requirementText"};
  Part<Button> itemButton{*this, "itemButton"};
  Part<Image> itemIcon{*this, "itemIcon"};
  Part<Image> rewardIcon{*this, "rewardIcon"};
  Part<Text> rewardText{*this, "rewardText"};
  Part<Button> completeButton{*this, "completeButton"};

 private:
  void ResetState();

  Part<ClipPlayer> animation_{*this, "backgroundContainer"};
  Part<Panel> background_{*this, "background"};
  Part<Object> glow_{*this, "glow"};
  Part<Object> timer_{*this, "timerObj"};
  Part<Object> particlePivot_{*this, "particlePivot"};
  Subscription idleAfterStart_;
};
