/*
 * Ties a screen's object to the stack: enabling the object opens the screen there, and closing
 * asks the stack, which calls OnClosed to hide it and tell its listeners. Without a stack the
 * screen calls OnClosed itself.
 */
#include "ui/view/closeable_ui.h"

#include <utility>

#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "ui/closeable_ui_manager.h"

int LayerDrawnIn(const Object& object) {
  if (object.Layer()) return *object.Layer();
  return object.Parent() ? LayerDrawnIn(*object.Parent()) : 0;
}

bool CloseableUI::IsOpen() const { return GetObject().IsActive() && !GetObject().IsDestroyed(); }

void CloseableUI::SilentClose() {
  // The stack decides here, so CanClose is asked directly only without one.
  if (stack_) return stack_->Close(*this, CloseEverythingOnTop());
  if (IsOpen() && CanClose()) OnClosed();
}

void CloseableUI::OnClosed() {
  GetObject().SetActive(false);
  if (auto* input = GetObject().GetScope().TryGet<Input>()) input->MarkNew();
  OnClose.Raise();
  ICloseable::OnClose.Raise(*this);
}

void CloseableUI::SetStack(Ref<ICloseableUIManager> stack) { stack_ = std::move(stack); }

void CloseableUI::OnEnabled() {
  // A stack set beforehand is kept; the scope is asked only when there is none.
  if (!stack_) stack_ = GetObject().GetScope().TryGet<ICloseableUIManager>();
  if (stack_) stack_->Open(*this);
  if (auto* input = GetObject().GetScope().TryGet<Input>()) input->MarkNew();
  OnOpen.Raise();
}

void CloseableUI::OnDestroyed() {
  if (!stack_) return;
  // A destroyed screen cannot refuse, so its veto is lifted before the stack is asked.
  canClose_ = true;
  stack_->Close(*this, CloseEverythingOnTop());
  // It still waited to open, or one above it has refused.
  if (stack_->Forget(*this)) OnClosed();
}

void BaseFullscreenUI::Open() {
  GetObject().SetActive(true);
  Service<FullscreenUIEvents>().OnUIOpened.Raise();
}

void BaseFullscreenUI::OnClosed() {
  CloseableUI::OnClosed();
  Service<FullscreenUIEvents>().OnUIClosed.Raise();
}
