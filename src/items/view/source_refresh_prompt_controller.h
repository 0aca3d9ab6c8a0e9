/*
 * Declares the link between the refill prompts, the refill model and the popup. It works from
 * events subscribed in the constructor and in View, so it has no public calls beyond construction.
 * Between events it keeps the item and the price that the popup stands for.
 */
#pragma once

#include "economy/view/cost_button_controllers.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
class BoardItemModel;
class ILocalizationProvider;
class ISourceRefreshModel;
class ISourceRefreshPromptModel;
class SourceRefreshPromptView;

// Offers the refill of an empty generator: for gems, for an ad, or for either.
class SourceRefreshPromptController {
 public:
  SourceRefreshPromptController(const ISourceRefreshPromptModel& prompts,
                                ISourceRefreshModel& refills,
                                const ILazy<Ref<SourceRefreshPromptView>>& view,
                                const BoardItemDatabase& pictures,
                                const ILocalizationProvider& texts, const IAdManager& ads,
                                const IConnectionVerifier& connection);

 private:
  // To be used instead of view_ wherever the popup may not exist yet, because it attaches the
  // handlers on creation.
  SourceRefreshPromptView& View();
  void Offer(BoardItemModel& item);
  bool DoGemsBringMore(const BoardItemModel& item) const;
  // Needs item_ to be set.
  void ShowPrice();
  void HandleSourceCurrencyRecharge();
  void HandleSourceAdRecharge();

  ISourceRefreshModel& refills_;
  const ILazy<Ref<SourceRefreshPromptView>>& view_;
  const BoardItemDatabase& pictures_;
  const ILocalizationProvider& texts_;
  AdButtonUIController adButton_;
  // The item of the latest offer; empty until there is one.
  Ref<BoardItemModel> item_;
  CurrencyInfo price_;  // that it shows
  // Declared last and so destroyed first, before the members its handlers use.
  Subscriptions subscriptions_;
};
