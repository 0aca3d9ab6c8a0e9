/*
 * Declares the builder of panels whose buttons refill, open, buy out, unlock or activate an item.
 * The caller picks the method that fits the item and shows the returned content. State is read at
 * that moment, while the models are changed later, from the callbacks inside the content.
 */
#pragma once

#include "board_screen/panel/info_panel_words.h"

class IBubbleItemManagerModel;
class IChestManagerModel;
class IChestSpeedUpModel;
class ICobwebUnlockModel;
class ISourceItemManagerModel;
class ISourceRefreshModel;
class ITutorialStepStateProvider;
class ItemUses;

// The panel for what offers something else than a sale. The models check and pay.
class OfferedItemInfo {
 public:
  // Keeps references alone. The button callbacks hold the same models, so these must outlive the
  // returned contents as well as this object.
  OfferedItemInfo(const InfoPanelWords& words, const ItemUses& uses,
                  const ISourceItemManagerModel& sources, ISourceRefreshModel& refills,
                  IChestManagerModel& chests, IChestSpeedUpModel& speedUp,
                  IBubbleItemManagerModel& bubbles, ICobwebUnlockModel& cobwebs,
                  const ITutorialStepStateProvider& lessons)
      : words_(words),
        uses_(uses),
        sources_(sources),
        refills_(refills),
        chests_(chests),
        speedUp_(speedUp),
        bubbles_(bubbles),
        cobwebs_(cobwebs),
        lessons_(lessons) {}

  // Ask this before Source, which takes for granted that the item is a source.
  bool CanBeRefilled(const BoardItemModel& item) const;

  // The methods for sources, chests, bubbles and accelerators read the matching part of the item
  // without testing for it, so the caller must have sorted the item first.
  InfoPanelContent Source(BoardItemModel& item) const;
  InfoPanelContent Chest(BoardItemModel& item) const;
  InfoPanelContent Bubble(BoardItemModel& item) const;
  InfoPanelContent Cobweb(BoardItemModel& item) const;
  InfoPanelContent Accelerator(BoardItemModel& item) const;
  InfoPanelContent Collectible(const BoardItemModel& item) const;  // a tap on it is enough

 private:
  std::string TapForMore(const BoardItemModel& item) const;  // if there is room for it
  InfoPanelAction RefillForGems(BoardItemModel& item) const;

  const InfoPanelWords& words_;
  const ItemUses& uses_;
  const ISourceItemManagerModel& sources_;
  // Not const, because a button press recharges, opens, buys or unlocks through these models.
  ISourceRefreshModel& refills_;
  IChestManagerModel& chests_;
  IChestSpeedUpModel& speedUp_;
  IBubbleItemManagerModel& bubbles_;
  ICobwebUnlockModel& cobwebs_;
  const ITutorialStepStateProvider& lessons_;
};
