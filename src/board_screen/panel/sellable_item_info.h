/*
 * Declares the builder of panels for keeping, selling and undoing a sale. The caller chooses the
 * method by kind of item; the returned buttons call back into this object, which passes sales and
 * undos to the sale model. One question is shared by the panels that ask before selling.
 */
#pragma once

#include "board_screen/panel/info_panel_words.h"
#include "items/view/item_question.h"

class IBoardItemSettingsProvider;
class ISourceItemManagerModel;
class ItemSaleManagerModel;
class ItemUses;
class PersistentUIView;
class SaleRules;

// The panel for what the player can keep or sell. Before something rare is sold he is asked.
class SellableItemInfo {
 public:
  SellableItemInfo(const InfoPanelWords& words, const ItemUses& uses, const SaleRules& rules,
                   const ISourceItemManagerModel& sources, ItemSaleManagerModel& sale,
                   const IBoardItemSettingsProvider& catalog, const BoardItemDatabase& pictures,
                   const PersistentUIView& ui);

  bool CanUndoSale() const;
  bool IsRare(const BoardItemModel& item) const;

  // The buttons returned by these methods capture this object, so it must outlive the contents it
  // hands out.
  InfoPanelContent Sold(const BoardItemModel& item);
  InfoPanelContent Common(const BoardItemModel& item);
  InfoPanelContent Rare(const BoardItemModel& item);
  // Backpack and Scissor need an item that has the matching part.
  InfoPanelContent Backpack(const BoardItemModel& item);
  InfoPanelContent Scissor(const BoardItemModel& item);
  InfoPanelContent Mirror(const BoardItemModel& item);

 private:
  std::string Describe(const BoardItemModel& item) const;
  // The given callback becomes the press of the sell or trash button; it is dropped if the item
  // cannot be sold.
  InfoPanelContent Offer(const BoardItemModel& item, std::string description,
                         std::function<void()> sell) const;
  std::string SellFor(int price) const;
  InfoPanelContent OfferWithQuestion(const BoardItemModel& item, std::string description);

  const InfoPanelWords& words_;
  const ItemUses& uses_;
  const SaleRules& rules_;
  const ISourceItemManagerModel& sources_;
  ItemSaleManagerModel& sale_;
  const IBoardItemSettingsProvider& catalog_;
  const BoardItemDatabase& pictures_;
  ItemQuestion question_;
  // Must stay below question_: members are built in this order and destroyed in reverse, so the
  // subscription ends before the question it listens to.
  Subscription confirmation_;
};
