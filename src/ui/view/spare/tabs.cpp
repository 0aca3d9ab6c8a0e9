/*
 * Passes a tap on a tab up as the id of that tab, and hands colours, looks and switches down to
 * all tabs. The list of tabs is collected anew on each call. Setup should give out the ids before
 * anyone looks a tab up, since until then each tab has the id 0.
 */
#include "ui/view/spare/tabs.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/text/text.h"

void TabButtonUI::SetAsActive(bool isActive) {
  activeTab_->SetActive(isActive);
  inactiveTab_->SetActive(!isActive);
}

void TabButtonUI::SetNotificationActive(bool isActive) {
  if (activeNotification_) activeNotification_->SetActive(isActive);
  if (inactiveNotification_) inactiveNotification_->SetActive(isActive);
}

void TabButtonUI::SetTextColor(Color color) {
  if (auto* text = inactiveTab_->InChildren<Text>()) text->SetColor(color);
}

void TabSelectionUI::OnCreated() {
  // The id is read at the tap, so Setup may also run after this. A tab that is added later is not
  // listened to.
  for (const TabButtonUI* tab : Tabs()) {
    Listen(tab->OnSelected().Subscribe([this, tab] {
      if (!OnTabSelected.HasListeners()) return LogWarning("No listeners for OnTabSelected");
      OnTabSelected.Raise(tab->TabId());
    }));
  }
}

void TabSelectionUI::Setup(std::span<const int> tabIds) {
  const std::vector<TabButtonUI*> tabs = Tabs();
  // Spare ids are ignored. The check stands before the loop so that a list that is too short
  // changes no tab.
  if (tabIds.size() < tabs.size()) throw ArgumentError("there are more tabs than ids");
  for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->Setup(tabIds[i]);
}

TabButtonUI& TabSelectionUI::GetTabById(int tabId) const {
  for (TabButtonUI* tab : Tabs()) {
    if (tab->TabId() == tabId) return *tab;
  }
  throw ArgumentError(fmt::format("there is no tab {}", tabId));
}

void TabSelectionUI::SetTabAsActive(int tabId) {
  // An id that no tab has makes them all inactive, without an exception.
  for (TabButtonUI* tab : Tabs()) tab->SetAsActive(tab->TabId() == tabId);
}

void TabSelectionUI::SetTextColor(Color color) {
  for (TabButtonUI* tab : Tabs()) tab->SetTextColor(color);
}

bool TabSelectionUI::IsInteractable() const {
  return std::ranges::any_of(Tabs(), &TabButtonUI::IsInteractable);
}

void TabSelectionUI::SetInteractable(bool isInteractable) {
  for (TabButtonUI* tab : Tabs()) tab->SetInteractable(isInteractable);
}
