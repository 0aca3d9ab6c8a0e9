/*
 * Joins the jar to its view: a click tips, and the jar's change event, not the click, redraws the
 * count and the present.
 */
#pragma once

#include "app/example/tip_jar.h"
#include "board/flights/flight_space.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/localized_text.h"

class TipJarView : public View {
 public:
  using View::View;

  Part<Button> tip{*this, "tip"};
  Part<Text> tips{*this, "tips"};
  Part<Image> present{*this, "present"};
};

class TipJarController {
 public:
  TipJarController(TipJar& jar, TipJarView& view, const ILocalizationProvider& texts)
      : jar_(jar), view_(view), tips_(texts, "Main/tip_jar_tips") {}

  void Initialize() {
    /* A refused tip raises no event, so the result can be dropped and the view stays as it is. */
    subscriptions_ += view_->tip->OnClick.Subscribe([this] {
      (void)jar_.Tip(FlightToGround(ScreenToFlight(view_->GetObject().WorldCenter())));
    });
    subscriptions_ += jar_.OnChanged.Subscribe([this] { Show(); });
    /* The event tells of changes alone; the saved state has to be drawn once before the view
       appears. */
    Show();
    view_->GetObject().SetActive(true);
  }

 private:
  void Show() {
    view_->tips->SetText(tips_.Format(jar_.Tips()));
    view_->present->GetObject().SetActive(jar_.HasPresent());
  }

  TipJar& jar_;
  Ref<TipJarView> view_;
  const LocalizedText tips_;
  Subscriptions subscriptions_;
};
