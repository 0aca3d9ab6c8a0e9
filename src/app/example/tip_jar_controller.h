#pragma once

#include "app/example/tip_jar.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/view/persistent_ui_view.h"

class TipJarView : public View {
 public:
  using View::View;

  Part<Button> tip{*this, "tip"};
  Part<Text> tips{*this, "tips"};
};

class TipJarController {
 public:
  TipJarController(TipJar& jar, TipJarView& view) : jar_(jar), view_(view) {}

  void Initialize() {
    subscriptions_ += view_->tip->OnClick.Subscribe([this] { (void)jar_.Tip(); });
    subscriptions_ += jar_.OnTipped.Subscribe([this](int tips) { Show(tips); });
    Show(jar_.Tips());
    view_->GetObject().SetActive(true);
  }

 private:
  void Show(int tips) { view_->tips->SetText(std::to_string(tips)); }

  TipJar& jar_;
  Ref<TipJarView> view_;
  Subscriptions subscriptions_;
};
