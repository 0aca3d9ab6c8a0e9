/*
 * Declares the sub-steps that consist of a line and a tap, with or without something added to it.
 * They share the base class for dialog, holds and waiting, and add only the services they need
 * themselves. Settings and services are kept as references, so their owners must outlive the
 * sub-step. Execute plays the lesson, while FastForward restores its lasting result without
 * showing it.
 */
#pragma once

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"

class BoardItemDatabase;
class CharactersSpriteDatabase;
class CollectAnnouncer;
class ILocalizationProvider;
class IWalletsProvider;
class OrderManagerView;
class TutorialView;
struct HardCurrencySettings;

// A line. A tap while it is typed only completes it; the next one goes on.
class TutorialDialogSubStep final : public BaseTutorialSubStep {
 public:
  using BaseTutorialSubStep::BaseTutorialSubStep;

  // Needs a dialog id in the settings; without one the lesson ends before anything is shown.
  Routine Execute() override;
};

// A line that announces gems, which then fly to the purse.
class TutorialGiftGemsSubStep final : public BaseTutorialSubStep {
 public:
  TutorialGiftGemsSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                          const ISettings<HardCurrencySettings>& gems, IWalletsProvider& wallets,
                          CollectAnnouncer& announcer)
      : BaseTutorialSubStep(settings, tools),
        gems_(gems),
        wallets_(wallets),
        announcer_(announcer) {}

  Routine Execute() override;
  // Must pay the same sum as Execute, or a player who restarts ends up with a different balance.
  void FastForward() override;

 private:
  // The amount is looked up at each use and not stored at construction.
  const ISettings<HardCurrencySettings>& gems_;
  IWalletsProvider& wallets_;
  CollectAnnouncer& announcer_;
};

// A line with the pictures of a family, from one level to another.
class TutorialItemProgressionDialogSubStep final : public BaseTutorialSubStep {
 public:
  // The same settings object goes to the base, which sees only its common part, and to settings_,
  // which also gives the item ids and the order.
  TutorialItemProgressionDialogSubStep(const TutorialItemProgressionDialogSubStepSettings& settings,
                                       const SubStepTools& tools, TutorialView& view,
                                       const OrderManagerView& orderBar,
                                       const BoardItemDatabase& pictures,
                                       const CharactersSpriteDatabase& portraits,
                                       const ILocalizationProvider& texts)
      : BaseTutorialSubStep(settings, tools),
        settings_(settings),
        view_(view),
        orderBar_(orderBar),
        pictures_(pictures),
        portraits_(portraits),
        texts_(texts) {}

  Routine Execute() override;

 private:
  // The bubble stays for as long as the result is held, so a caller that drops it hides the bubble
  // at once.
  UIHold ShowBubble() const;

  const TutorialItemProgressionDialogSubStepSettings& settings_;
  TutorialView& view_;
  // Used only to find the card of the optional order, which is lifted in front of the overlay
  // beside the bubble.
  const OrderManagerView& orderBar_;
  const BoardItemDatabase& pictures_;
  const CharactersSpriteDatabase& portraits_;
  const ILocalizationProvider& texts_;
};
