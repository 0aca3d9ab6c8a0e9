/*
 * Fills a list of look buttons, marks the chosen one and passes clicks on as events. SetOptions
 * comes first: it reuses the buttons of the last call, puts them in order and hides both action
 * buttons. BeckonInTurn then starts a staggered motion, which SelectOption ends as it moves the
 * selection. Confirm and purchase exclude each other: showing one hides the other.
 */
#include "map/view/looks/restoration_customization_view.h"

#include <limits>

#include "platform/engine/scene/templates.h"

using LookButton = RestorationCustomizationButtonUIElement;

static constexpr double kBeckonsAfter = 1;
static constexpr double kSecondsApart = 0.14;

static void MoveToEnd(Object& object) { object.SetSiblingIndex(std::numeric_limits<int>::max()); }

void RestorationCustomizationButtonUIElement::Setup(int uid, std::string_view pattern,
                                                    bool wearsGem) {
  uid_ = uid;
  GetObject().name = "look" + std::to_string(uid);
  pattern_->SetSprite(pattern);
  gem_->SetActive(wearsGem);
  SetSelected(false);
}

void RestorationCustomizationButtonUIElement::Beckon(double delay) {
  motion_->Play();
  // Starts near the end, so that the clip reaches it after the delay: with a clip of 3 seconds and
  // a delay of 1, the time is set to 2.
  motion_->SetTime(motion_->Length() - delay);
}

void RestorationCustomizationButtonUIElement::StopBeckoning() {
  motion_->SetTime(0);
  motion_->Stop();
}

void RestorationCustomizationUIView::OnCreated() {
  Listen(confirm_->OnClick.Subscribe([this] { OnConfirmButtonClicked.Raise(); }));
  Listen(purchase_->OnClick.Subscribe([this] { OnPurchaseButtonClicked.Raise(); }));
}

void RestorationCustomizationUIView::SetOptions(const std::vector<Option>& simple,
                                                const std::vector<Option>& premium,
                                                bool hasPremiumOffset) {
  // The order of these calls makes the order in the container, as each moves its objects to the
  // end: first the simple looks, then the offset, then the premium ones.
  Fill(simpleButtons_, simple);
  premiumOffset_->SetActive(hasPremiumOffset);
  MoveToEnd(*premiumOffset_);
  Fill(premiumButtons_, premium);
  HideActionButtons();
}

void RestorationCustomizationUIView::Fill(Buttons& buttons, const std::vector<Option>& options) {
  while (buttons.size() < options.size()) {
    auto& button = Service<Templates>().Create<LookButton>("Looks/Option", *buttonsContainer_);
    // Subscribed once, when the button is made. The uid is read at the click and not captured,
    // since Setup gives a reused button a new one.
    Listen(button.GetButton().OnClick.Subscribe(
        [this, &button] { OnOptionClicked.Raise(button.RestorationOptionId()); }));
    buttons.emplace_back(button);
  }
  for (size_t i = 0; i < buttons.size(); ++i) {
    // Buttons beyond the options are switched off but kept, with their old uid, for a longer list
    // later.
    buttons[i]->GetObject().SetActive(i < options.size());
    MoveToEnd(buttons[i]->GetObject());
    if (i >= options.size()) continue;
    buttons[i]->Setup(options[i].uid, options[i].pattern, options[i].wearsGem);
  }
}

LookButton* RestorationCustomizationUIView::FindOption(int uid) const {
  for (LookButton* button : buttonsContainer_->Collect<LookButton>(false)) {
    if (button->RestorationOptionId() == uid) return button;
  }
  return nullptr;
}

void RestorationCustomizationUIView::BeckonInTurn() {
  double delay = kBeckonsAfter;
  for (LookButton* button : buttonsContainer_->Collect<LookButton>(false)) {
    button->Beckon(delay);
    // The delays run 1, 1.14, 1.28 and so on.
    delay += kSecondsApart;
  }
}

bool RestorationCustomizationUIView::SelectOption(int uid) {
  // For an unknown uid this is null, which equals no button, so the old selection is cleared and
  // the beckoning stops all the same.
  const LookButton* chosen = FindOption(uid);
  for (LookButton* button : buttonsContainer_->Collect<LookButton>()) {
    button->SetSelected(button == chosen);
    button->StopBeckoning();
  }
  return chosen != nullptr;
}

void RestorationCustomizationUIView::ShowConfirmButton(std::string_view text) {
  purchase_->GetObject().SetActive(false);
  confirm_->GetObject().SetActive(true);
  confirm_->SetPriceText(text);
}

void RestorationCustomizationUIView::ShowPurchaseButton(std::string_view text, bool isFree) {
  confirm_->GetObject().SetActive(false);
  purchase_->GetObject().SetActive(true);
  purchase_->SetPrice(text, isFree);
}

void RestorationCustomizationUIView::HideActionButtons() {
  confirm_->GetObject().SetActive(false);
  purchase_->GetObject().SetActive(false);
}

void RestorationCustomizationUIView::ToggleContent(bool isShown) {
  content_->opacity = isShown ? 1 : 0;
  content_->isInteractable = isShown;
}
