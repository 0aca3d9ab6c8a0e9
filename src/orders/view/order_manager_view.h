#pragma once

#include <optional>
#include <vector>

#include "orders/view/order_view.h"
#include "orders/view/special_orders_button.h"
#include "platform/engine/input/scroll_area.h"
#include "quests/view/buttons/open_quests_button.h"

// Stands there while nobody asks for anything. The template says whose portrait it shows:
//   <OrderManagerHaltView character="2" reaction="1">
class OrderManagerHaltView : public View {
 public:
  using View::View;

  int ShownCharacter() const { return shownCharacter_; }
  int ShownReaction() const { return shownReaction_; }
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }

  void Read(const Attributes& attributes) override;

 private:
  Part<Image> portrait_{*this, "portrait"};
  int shownCharacter_ = 0;
  int shownReaction_ = 0;
};

// The strip above the board: the quests' button, and beside it the cards, which scroll.
class OrderManagerView : public View, public IInteractable {
 public:
  using View::View;

  OpenQuestsButtonOrders& QuestsButton() const { return *questsButton_; }
  SpecialOrdersButton& SpecialButton() const { return *specialButton_; }
  ScrollArea& ScrollView() const { return *scroll_; }
  Object& BadgesContainer() const { return *badges_; }  // shown while one of them is

  std::vector<OrderView*> GetActiveOrderViews() const;  // from the left
  OrderView* GetFirstOrderView() const;
  OrderView* GetOrderViewById(int orderId) const;

  OrderView& CreateOrderView();  // hidden
  void MoveToEnd(OrderView& card);
  void Arrange();  // after cards have come, gone or changed places
  OrderManagerHaltView& HaltNotification() const { return *halt_; }
  void ResetScrollPosition();
  void ScrollToFirstCard();  // to its middle, as far as there is anything beside it
  bool IsTapped() const;     // the cards stay where they are until the finger has rested
  // The cards end before the buttons in it, whenever there are any.
  void SetRightColumn(Object& column);

  bool IsInteractable() const override { return isInteractable_; }
  void SetInteractable(bool isInteractable) override;
  bool AreItemInfoButtonsInteractable() const { return areItemsInteractable_; }
  void SetItemInfoButtonsInteractable(bool isInteractable);

  void OnCreated() override;
  void LateUpdate() override;
  void OnDisabled() override;

 private:
  void NoteTouch();
  bool IsInSight() const;
  void PutBadgeOnShelf(bool isShelfFree);

  Ref<OpenQuestsButtonOrders> questsButton_;
  Part<Object> cardArea_{*this, "cardArea"};
  Part<ScrollArea> scroll_{*this, "scroll"};
  Part<Object> content_{*this, "content"};
  Part<SpecialOrdersButton> specialButton_{*this, "specialOrder"};
  Part<Object> badges_{*this, "badges"};
  Part<OrderManagerHaltView> halt_{*this, "halt"};
  Part<Object> columnShelf_{*this, "columnShelf"};
  Part<Object> leftEdge_{*this, "leftEdge"};  // cards that are scrolled beyond it fade
  Ref<Object> rightColumn_;
  Ref<Object> shelfBadge_;
  std::optional<int> badgeColumns_;  // of two each; none yet: it has just opened
  bool haveMadeWay_ = false;         // the cards, for a badge, and nobody has seen that yet
  double lastTouch_ = -1e9;          // of the cards
  bool isInteractable_ = true;
  bool areItemsInteractable_ = true;
};
