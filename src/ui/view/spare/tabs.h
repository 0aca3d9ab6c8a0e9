#pragma once

#include <span>
#include <vector>

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "ui/interactable.h"

// <TabButtonUI button="yes"> with its two looks "activeTab" and "inactiveTab".
class TabButtonUI : public View, public IInteractable {
 public:
  using View::View;

  int TabId() const { return tabId_; }
  void Setup(int tabId) { tabId_ = tabId; }
  void SetAsActive(bool isActive);
  void SetNotificationActive(bool isActive);
  void SetTextColor(Color color);  // of the inactive look
  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override { button_->SetInteractable(isInteractable); }
  const Event<>& OnSelected() const { return button_->OnClick; }

 private:
  Ref<Button> button_ = GetObject().Get<Button>();
  Part<Object> activeTab_{*this, "activeTab"};
  Part<Object> inactiveTab_{*this, "inactiveTab"};
  OptionalPart<Object> activeNotification_{*this, "activeTabNotification"};
  OptionalPart<Object> inactiveNotification_{*this, "inactiveTabNotification"};
  int tabId_ = 0;
};

// The tabs below it. A tap only tells: the owner says which one is active.
class TabSelectionUI : public Component, public IInteractable {
 public:
  using Component::Component;

  void Setup(std::span<const int> tabIds);  // one for each tab at least
  // Who names a tab that is not there gets an exception.
  TabButtonUI& GetTabById(int tabId) const;
  void ShowTab(int tabId) { GetTabById(tabId).GetObject().SetActive(true); }
  void HideTab(int tabId) { GetTabById(tabId).GetObject().SetActive(false); }
  void SetTabInteractable(int tabId, bool isOn) { GetTabById(tabId).SetInteractable(isOn); }
  void SetTabAsActive(int tabId);
  void SetTextColor(Color color);
  bool IsInteractable() const override;  // any is
  void SetInteractable(bool isInteractable) override;

  Event<int> OnTabSelected;

  void OnCreated() override;

 private:
  std::vector<TabButtonUI*> Tabs() const { return GetObject().Collect<TabButtonUI>(); }
};
