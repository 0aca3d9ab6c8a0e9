/*
 * Fills and lays out the item panel. Show switches between the invitation and the card and sets
 * pictures, texts and buttons. Changes to the third line or to the panel's width lead to Arrange,
 * which places the buttons and passes the remaining width to FitTexts.
 */
#include "board_screen/panel/board_item_info_view.h"

#include <algorithm>
#include <utility>

#include "platform/engine/layout/layout.h"
#include "platform/engine/motion/clip_player.h"

namespace {

constexpr float kPanelWidth = 744;
constexpr float kWidePanelWidth = 888;
constexpr float kPanelMargin = 14;
constexpr float kPanelButtonGap = 8;
constexpr float kWidthOfOneButton = 152;
constexpr float kWidthOfEachOfTwo = 124;
constexpr float kLockedSignOpacity = 0.35f;

void ShowPanelAction(InfoPanelButton& button, const std::optional<InfoPanelAction>& action,
                     std::string_view item) {
  // Without an action the button is hidden and keeps its old content.
  button.GetObject().SetActive(action.has_value());
  if (action) button.Show(*action, item);
}

}  // namespace

void BoardItemInfoView::Show(const InfoPanelContent& content) {
  kind_ = content.kind;
  empty_->SetActive(kind_ == InfoPanelKind::Empty);
  card_->SetActive(kind_ != InfoPanelKind::Empty);
  if (kind_ == InfoPanelKind::Empty) invitation_->SetText(content.description);

  const bool isGone = kind_ == InfoPanelKind::UndoSale;
  info_->SetInteractable(!isGone);
  infoSign_->SetActive(!isGone);
  icon_->SetSprite(content.icon);
  icon_->GetObject().opacity = isGone ? kLockedSignOpacity : 1;
  cover_->SetSprite(content.cover);

  title_->SetText(content.title);
  description_->SetText(content.description);
  ShowPanelAction(*primary_, content.primary, content.icon);
  ShowPanelAction(*secondary_, content.secondary, content.icon);
  // Clears the line of the previous item. It also arranges the panel, so it has to come after the
  // buttons are switched on or off.
  SetRechargeText({});
}

void BoardItemInfoView::SetRechargeText(std::string_view text) {
  time_->SetText(text);
  time_->GetObject().SetActive(!text.empty());
  Arrange();
}

void BoardItemInfoView::SetWide(bool isWide) {
  GetObject().size.x = isWide ? kWidePanelWidth : kPanelWidth;
  Arrange();
}

void BoardItemInfoView::SetInteractable(bool isInteractable) {
  card_->isInteractable = isInteractable;
  SetInfoButtonBackground(isInteractable);
}

void BoardItemInfoView::SetInfoButtonBackground(bool looksOpen) {
  infoSign_->opacity = looksOpen ? 1 : kLockedSignOpacity;
}

Ending BoardItemInfoView::AnimateStateShow() {
  return GetObject().Get<ClipPlayer>()->Play("StateShowAnimation");
}

void BoardItemInfoView::AnimateStateChange(std::function<void()> change) {
  // A fade under way is stopped before another starts. A disabled view makes the change at once,
  // without a fade.
  change_.Stop();
  if (!IsEnabled()) return change();
  change_ = StartCoroutine(FadeAround(this, std::move(change)));
}

void BoardItemInfoView::CallSourceRechargeAnimations() {
  time_->GetObject().Get<ClipPlayer>()->Play("SourceRechargeAnimation");
}

Routine BoardItemInfoView::FadeAround(Ref<BoardItemInfoView> self, std::function<void()> change) {
  // The change waits for the hide clip to end. Both parameters are taken by value, so the
  // coroutine keeps them while it is suspended.
  co_await self->GetObject().Get<ClipPlayer>()->Play("StateHideAnimation");
  change();
  self->AnimateStateShow();
}

// The buttons stand at the right edge; the texts take what they leave.
void BoardItemInfoView::Arrange() {
  // With two buttons each is 124 wide: the secondary one is centred 14 + 62 = 76 from the right
  // edge, the primary one 14 + 124 + 8 + 62 = 208. A lone primary one is 152 wide and centred at
  // 90.
  const float width = secondary_->GetObject().IsActive() ? kWidthOfEachOfTwo : kWidthOfOneButton;
  float taken = kPanelMargin;
  for (Object* button : {&secondary_->GetObject(), &primary_->GetObject()}) {
    if (!button->IsActive()) continue;
    button->size.x = width;
    button->at = {-taken - width / 2, -1};
    taken += width + kPanelButtonGap;
  }
  FitTexts(GetObject().size.x - texts_->at.x - taken);
}

// A long name beside two buttons would take a line too many; then everything is written smaller.
void BoardItemInfoView::FitTexts(float width) {
  LayoutGroup& column = *texts_->Get<LayoutGroup>();
  // The texts are taken as centred on their y, so the nearer of the panel's two edges limits their
  // height.
  const float height = 2 * std::min(texts_->at.y, GetObject().size.y - texts_->at.y);
  for (const float scale : {1.0f, 0.9f, 0.8f, 0.7f}) {
    texts_->scale = {scale, scale};
    // Laid out wider by as much as the scale shrinks it: 400 at a scale of 0.8 becomes 500, which
    // again covers 400 on the panel. If no scale fits, the last one, 0.7, stays.
    texts_->size.x = width / scale;
    column.Arrange();
    if (texts_->size.y * scale <= height) return;
  }
}
