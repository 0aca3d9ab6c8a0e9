/*
 * Puts values into the parts of the race window: texts, sprites, colours, sizes, and which objects
 * are active. Nothing here decides how the race stands; places, shares and icons arrive as
 * arguments. SetupLanes builds three parallel rows, of lanes, posts and competitors, and squeezes
 * them when there are many. FitInto then corrects each competitor for that squeeze, so the two
 * must use the same share. Arrival and reset are a pair: what the one changes on a bar, the other
 * takes back.
 */
#include "liveops/kinds/race/view/race_views.h"

#include <algorithm>

#include "liveops/avatars.h"
#include "liveops/view/rows.h"
#include "platform/engine/drawing/painter_styles.h"

void CompetitionTrackFillBar::Read(const Attributes& attributes) {
  minSize_ = attributes.Number("minSize");
}

void CompetitionTrackFillBar::SetFillAmount(float amount) {
  fillAmount_ = amount;
  // The amount is spread over what lies above the minimum. With a minimum of 100 in an object 600
  // high, 0 gives 100, 0.5 gives 350 and 1 gives 600. It is not clamped, so more than 1 reaches
  // beyond the object.
  const float height = minSize_ + amount * (GetObject().Size().y - minSize_);
  // Both fills get the height, though one is hidden, so that SetState can swap them without a
  // jump.
  inProgressFill_->size.y = height;
  completedFill_->size.y = height;
  // Up is negative here, so the upper end rides on top of the fill.
  upperEnd_->at.y = -height;
}

void CompetitionTrackFillBar::SetState(bool isCompleted) {
  inProgressFill_->SetActive(!isCompleted);
  completedFill_->SetActive(isCompleted);
}

void LiveOpsCompetitorView::SetupPlayer(bool isPlayer, std::string_view name,
                                        const LiveOpsAvatarDatabaseEntry& avatar) {
  nameText_->SetText(name);
  nameText_->SetColor(ColorIn(avatar.nameTextColor));
  pointsText_->SetColor(ColorIn(avatar.pointsTextColor));
  portrait_->SetSprite(avatar.avatarIcon);
  portraitBackground_->SetSprite(avatar.backgroundIcon);
  portraitBackground_->SetTint(ColorIn(avatar.backgroundColor));
  portraitFrame_->SetSprite(avatar.frameIcon);
  portraitFrame_->SetTint(ColorIn(avatar.frameColor));
  tub_->SetSprite(isPlayer ? "race-barrow-pell" : "race-barrow");
}

// The row has already scaled x by share, so only y is left to shrink on the upper end. Texts undo
// this: at a share of 0.75 the points get 1.33 both ways, and the name gets 0.9 / 0.75 = 1.2 in x,
// which ends as 0.9, the same as its y. The share must be above 0. A share of 1 puts back the
// normal sizes.
void LiveOpsCompetitorView::FitInto(float share, bool isNameLower) {
  constexpr float kNameLine = 40;
  constexpr float kSmallestName = 0.9f;
  const float nameScale = std::max(share, kSmallestName);
  upperEnd_->scale.y = share;
  pointsText_->GetObject().scale = {1 / share, 1 / share};
  nameText_->GetObject().scale = {nameScale / share, nameScale};
  // Counted from the stored height, not the current one, so repeated calls do not push the name
  // further down.
  nameText_->GetObject().at.y = nameY_ + (isNameLower ? kNameLine : 0);
}

void LiveOpsCompetitorView::CallFillBarTween(float amount) {
  fillTween_->TargetValue = amount;
  fillTween_->PlayTween();
}

void LiveOpsCompetitorView::SetPlacement(std::string_view icon) {
  badge_->GetObject().SetActive(!icon.empty());
  badgeIcon_->SetSprite(icon);
}

void LiveOpsCompetitorView::CallRoundCompleteTweens(bool isPlayer) {
  // A rival's bar keeps its in-progress fill; for him only the clip differs.
  if (isPlayer) bar_->SetState(true);
  animation_->Play(isPlayer ? "PlayerArrives" : "RivalArrives");
}

void LiveOpsCompetitorView::CallResetTweens() {
  bar_->SetState(false);
  animation_->Play("Rest");
}

std::vector<LiveOpsCompetitorView*> LiveOpsZidezadeClashInProgressStateUIView::SetupLanes(
    int count, int player) {
  const auto lanes = ShowRows<LiveOpsCompetitorLayout>(*trackLayouts_, count, "LiveOps/Race/Lane");
  const auto posts =
      ShowRows<LiveOpsCompetitorLayout>(*dividerLayouts_, count, "LiveOps/Race/LanePost");
  for (int i = 0; i < count; ++i) {
    // An index outside the row, such as -1, marks no lane.
    lanes[i]->SetIconActive(i == player);
    // Posts stand between lanes, so the last one is hidden: 5 lanes show 4 posts.
    posts[i]->SetIconActive(i < count - 1);
  }
  const auto competitors = ShowRows<LiveOpsCompetitorView>(*competitorsContainer_, count,
                                                           "LiveOps/Race/LiveOpsCompetitorView");
  constexpr float kLanesOfFullWidth = 6;
  // Up to 6 lanes keep their full width. With 8, each gets 6 / 8 = 0.75, and the row is as wide as
  // 6 were.
  const float share = std::min(1.0f, kLanesOfFullWidth / static_cast<float>(count));
  for (Object* row : {&*trackLayouts_, &*dividerLayouts_, &*competitorsContainer_}) {
    row->scale.x = share;
  }
  for (int i = 0; i < count; ++i) competitors[i]->FitInto(share, share < 1 && i % 2 == 1);
  return competitors;
}

void LiveOpsZidezadeClashPlacementStateUIView::SetPlace(int place, std::string_view icon,
                                                        bool isPodiumIcon) {
  placeIcon_->SetSprite(icon);
  // The number is shown beside a plain icon only; a podium icon, or a place below 1, hides it.
  placeContainer_->SetActive(place >= 1 && !isPodiumIcon);
  placeText_->SetText(std::to_string(place));
}

void LiveOpsZidezadeClashPodiumElementUIView::Setup(bool isPlayer, std::string_view name,
                                                    std::string_view portrait) {
  // Both variants are filled, and the one that does not apply is hidden afterwards.
  for (Text* text : {&*rivalNameText_, &*playerNameText_}) text->SetText(name);
  for (Image* image : {&*rivalPortrait_, &*playerPortrait_}) image->SetSprite(portrait);
  playerContainer_->SetActive(isPlayer);
  rivalContainer_->SetActive(!isPlayer);
}

void LiveOpsPlacementMedalView::Setup(std::string_view icon, int place, bool isPodiumMedal) {
  icon_->SetSprite(icon);
  placeText_->SetText(std::to_string(place));
  placeText_->GetObject().SetActive(!isPodiumMedal);
}

void LiveOpsZidezadeClashInteractionUIView::SetState(LiveOpsZidezadeClashInteractionUIState state) {
  using enum LiveOpsZidezadeClashInteractionUIState;
  // Each page is switched on or off by itself, so Invalid, which matches none, hides all four.
  inProgress->GetObject().SetActive(state == InProgress);
  placement->GetObject().SetActive(state == Placement);
  podium->GetObject().SetActive(state == Podium);
  contestClosed->GetObject().SetActive(state == ContestEnded);
}

void LiveOpsClashNewRoundUIView::OnCreated() {
  Listen(rayCastButton_->OnClick.Subscribe([this] { Close(); }));
}

void LiveOpsClashNewRoundUIView::Show(std::string_view upper, std::string_view lower) {
  upperText_->SetText(upper);
  lowerText_->SetText(lower);
  Open();
}
