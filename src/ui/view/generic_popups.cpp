/*
 * Builds popups from templates, fills them, opens them and takes them down again. PopupManager
 * creates each one under a single shared container, lets Setup attach the actions, and only then
 * calls Show. A button press goes through Answer, which runs the action and closes the popup.
 * Closing arrives at OnClosed, where a derived class does its own part first and then calls
 * GenericPopup, which destroys the object.
 */
#include "ui/view/generic_popups.h"

#include <algorithm>
#include <utility>

#include "base/scope.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/canvas_sorting.h"

void GenericPopup::OnCreated() {
  Listen(dimmer_->OnClick.Subscribe([this] {
    if (EnableOverlayClose()) Close();
  }));
}

void GenericPopup::SetTexts(const std::string& title, const std::string& body) {
  title_->SetText(title);
  body_->SetText(body);
}

// Compares the texts on display, so a popup can be recognised only after SetTexts.
bool GenericPopup::Says(const std::string& title, const std::string& body) const {
  return title_->GetText() == title && body_->GetText() == body;
}

void GenericPopup::Answer(IPopupManager::Action action) {
  // The action runs while the popup is still there and may destroy it, so the Ref is asked before
  // Close.
  const Ref<GenericPopup> self = this;
  if (action) action();
  if (self) Close();
}

void GenericPopup::OnClosed() {
  OverlayedCloseableUI::OnClosed();
  if (!destroyOnClose) return;
  auto* runner = GetObject().GetScope().TryGet<ICoroutineRunner>();
  // With no coroutine runner in scope nothing could wait for the fade, so the object is destroyed
  // at once.
  runner ? void(runner->StartCoroutine(DestroyFaded(this))) : GetObject().Destroy();
}

// Its last picture is drawn from its living parts.
Routine GenericPopup::DestroyFaded(Ref<GenericPopup> self) {
  co_await RealSeconds(kPopupFadeSeconds);
  // Something else may have destroyed the popup during the wait.
  if (self) self->GetObject().Destroy();
}

void SimplePopup::OnClosed() {
  // The field is emptied before the call, so the action runs once even if OnClosed is entered
  // again.
  if (const auto onClose = std::exchange(onClose_, nullptr)) onClose();
  GenericPopup::OnClosed();
}

void AlertPopup::Setup(IPopupManager::Action onConfirm, const std::string& confirmText) {
  confirmButton_->SetPriceText(confirmText);
  AlsoTell(std::move(onConfirm));
  Listen(confirmButton_->OnClick.Subscribe([this] {
    // The list is copied at the press. An action may show the same alert again, which appends to
    // onConfirm_, and that must not disturb the loop.
    Answer([actions = onConfirm_] {
      for (const IPopupManager::Action& action : actions) {
        if (action) action();
      }
    });
  }));
}

void AlertPopup::DisableBackButton(ICloseableUIManager& stack) {
  deafStack_ = stack;
  stack.SetHandleBackButton(false);
}

void AlertPopup::OnClosed() {
  // Only an alert that silenced the back key gives it back; the Ref is empty if the stack has gone
  // meanwhile.
  if (deafStack_) deafStack_->SetHandleBackButton(true);
  GenericPopup::OnClosed();
}

void ConfirmationPopup::Setup(IPopupManager::Action onCancel, IPopupManager::Action onConfirm,
                              const std::string& cancelText, const std::string& confirmText) {
  cancelButton_->SetPriceText(cancelText);
  confirmButton_->SetPriceText(confirmText);
  // The close button shares this handler, so closing that way counts as cancelling.
  const auto cancel = [this, onCancel] { Answer(onCancel); };
  Listen(cancelButton_->OnClick.Subscribe(cancel));
  Listen(confirmButton_->OnClick.Subscribe([this, onConfirm] { Answer(onConfirm); }));
  if (closeButton_) closeButton_->OverrideClose(cancel);
}

void PopupManager::DisplayDialog(const std::string& title, const std::string& body,
                                 int sortingOrder, Action onClose) {
  auto& popup =
      templates_.Create<SimplePopup>("Popups/SimplePopup", PopupContainer(sortingOrder), false);
  // The action is in place before Show opens the popup.
  popup.Setup(std::move(onClose));
  Show(popup, title, body);
}

void PopupManager::DisplayAlert(const std::string& title, const std::string& body, Action onConfirm,
                                const std::string& confirmText, int sortingOrder) {
  // An open alert with the same texts only gains another action; the confirm text and sorting
  // order of the later call are not used.
  if (AlertPopup* open = FindAlert(title, body)) return open->AlsoTell(std::move(onConfirm));
  auto& popup =
      templates_.Create<AlertPopup>("Popups/AlertPopup", PopupContainer(sortingOrder), false);
  popup.Setup(std::move(onConfirm), confirmText);
  // Without a running game there is no stack, and so no back key handling to switch off.
  if (stack_) popup.DisableBackButton(*stack_);
  Show(popup, title, body);
}

void PopupManager::DisplayConfirmation(const std::string& title, const std::string& body,
                                       Action onCancel, Action onConfirm,
                                       const std::string& cancelText,
                                       const std::string& confirmText, int sortingOrder) {
  auto& popup = templates_.Create<ConfirmationPopup>("Popups/ConfirmationPopup",
                                                     PopupContainer(sortingOrder), false);
  popup.Setup(std::move(onCancel), std::move(onConfirm), cancelText, confirmText);
  Show(popup, title, body);
}

// What fails twice is told once.
AlertPopup* PopupManager::FindAlert(const std::string& title, const std::string& body) const {
  // No container means that no popup has been made yet, or that the container is gone.
  if (!container_) return nullptr;
  const std::vector<AlertPopup*> open = container_->Collect<AlertPopup>(false);
  const auto same =
      std::ranges::find_if(open, [&](const AlertPopup* alert) { return alert->Says(title, body); });
  return same == open.end() ? nullptr : *same;
}

Object& PopupManager::PopupContainer(int sortingOrder) {
  if (!container_) {
    container_ = templates_.Create("Popups/PopupManager", stage_.Root());
    // The container has to outlive the scene it was made in, since later popups reuse it.
    scenes_.KeepAcrossLoads(*container_);
  }
  // Set on each call and for the whole container, so the latest order applies to popups already
  // open in it. Orders outside the canvas are pulled to the nearest layer: -5 becomes 0.
  SetCanvas(*container_, CanvasId::LoadingScreenPopups,
            std::clamp(sortingOrder, 0, kLayersPerCanvas - 1));
  return *container_;
}

void PopupManager::Show(GenericPopup& popup, const std::string& title,
                        const std::string& body) const {
  popup.SetTexts(title, body);
  popup.SetStack(stack_);
  popup.Open();
}
