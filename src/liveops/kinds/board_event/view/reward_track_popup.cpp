/*
 * Fills the reward track popup from a list of rows. SetContent hands over the title, the visuals
 * and then the rows, and the row at each index drives one point view and one entry view. SetRows
 * reads the entry backgrounds that SetVisuals has stored, so the visuals must come first; changing
 * them alone leaves the entries as they are until the next SetRows.
 */
#include "liveops/kinds/board_event/view/reward_track_popup.h"

#include "liveops/view/reward_element.h"
#include "toolkit/view/view_registration.h"

void RewardTrackPointUIView::Show(const RewardTrackRow& row) {
  SetBarFillRatio(row.fill);
  // A row without a number shows its label instead. If it is also locked, neither state object is
  // shown.
  const bool isNext = row.number.empty();
  lockedState_->SetActive(row.isLocked && !isNext);
  unlockedState_->SetActive(!row.isLocked);
  rewardNumberText_->SetText(row.number);
  label_->SetActive(isNext);
  labelText_->SetText(row.label);
}

void RewardTrackEntryUIView::Show(const RewardTrackRow& row,
                                  const LiveOpsRewardPictures& pictures) {
  // The places come with the template, and unused ones are switched off: with three places and two
  // rewards, the third is hidden.
  const auto& places = icons_->Children();
  for (size_t index = 0; index < places.size(); ++index) {
    const bool isThere = index < row.rewards.size();
    places[index]->SetActive(isThere);
    if (!isThere) continue;
    // Set in both cases because entries are reused: one that was dimmed for a claimed row may next
    // show an unclaimed one.
    places[index]->opacity = row.isClaimed ? 0.45f : 1;
    places[index]->Get<RewardElementUIView>()->Setup(pictures.SpriteOf(row.rewards[index]),
                                                     row.rewards[index].GetQuantityString());
  }
  claimed_->SetActive(row.isClaimed);
  claimedBackground_->GetObject().SetActive(row.isClaimed);
  unclaimedBackground_->GetObject().SetActive(!row.isClaimed);
}

void RewardTrackEntryUIView::SetRewardsBackground(std::string_view claimed,
                                                  std::string_view unclaimed) {
  claimedBackground_->SetSprite(claimed);
  unclaimedBackground_->SetSprite(unclaimed);
}

void RewardTrackPopupUIView::SetVisuals(const RewardTrackPopupVisuals& visuals) {
  visuals_ = visuals;
  trackBackground_->SetSprite(visuals.trackBackground.empty() ? ownBackground_
                                                              : visuals.trackBackground);
}

void RewardTrackPopupUIView::SetRows(const std::vector<RewardTrackRow>& rows,
                                     const LiveOpsRewardPictures& pictures) {
  // Both lists grow together and are not shortened here. After five rows, a call with three keeps
  // all five pairs and hides those at indexes 3 and 4.
  while (points_.size() < rows.size()) {
    points_.push_back(ResourceInstantiate<RewardTrackPointUIView>("LiveOps/RewardTrackPointUIView",
                                                                  *pointsContainer_));
    entries_.push_back(ResourceInstantiate<RewardTrackEntryUIView>("LiveOps/RewardTrackEntryUIView",
                                                                   *entriesContainer_));
  }
  for (size_t index = 0; index < points_.size(); ++index) {
    const bool isThere = index < rows.size();
    points_[index]->GetObject().SetActive(isThere);
    entries_[index]->GetObject().SetActive(isThere);
    if (!isThere) continue;
    points_[index]->Show(rows[index]);
    entries_[index]->SetRewardsBackground(visuals_.claimedEntryBackground,
                                          visuals_.unclaimedEntryBackground);
    entries_[index]->Show(rows[index], pictures);
  }
}

void RewardTrackPopup::SetContent(std::string_view title, const RewardTrackPopupVisuals& visuals,
                                  const std::vector<RewardTrackRow>& fromTheTop) {
  RewardTrackPopupUIView& view = *view_.Value();
  view.SetTitle(title);
  view.SetVisuals(visuals);
  view.SetRows(fromTheTop, pictures_);
}
