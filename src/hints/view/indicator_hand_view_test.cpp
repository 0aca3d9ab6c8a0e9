/*
 * Checks when the hand appears and from which side it points. The fixture opens an animated popup
 * with a target in it and makes a hand that is not shown yet; the tests let frames pass and
 * compare places on the screen.
 */
#include "hints/view/indicator_hand_view.h"

#include <gtest/gtest.h>

#include "ui/testing/test_screens.h"
#include "ui/view/popup_ui.h"

namespace {

struct PopupUnderTheHand : AnimatedCloseableUI {
  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "popup"; }
};

struct IndicatorHand : testing::Test {
  IndicatorHand() {
    Templates& templates = screens.Get<Templates>();
    templates.Register<IndicatorHandView>("IndicatorHandView");
    templates.Register<PopupUnderTheHand>("Popup");
    hand = templates.Create<IndicatorHandView>(
        "Hints/Hand", screens.Get<PersistentUIView>().IndicatorHandContainer(), false);
    popup = screens.Make<PopupUnderTheHand>(R"(<Popup stretch="both" animation="UI/Popup">
        <PopupDimmer/><PopupFrame><Object id="target" size="100 100"/></PopupFrame></Popup>)",
                                            false);
    popup->Open();
    target = journey.Find("target");
  }

  TestScreens screens;
  Journey& journey = screens.journey;
  Ref<IndicatorHandView> hand;
  Ref<PopupUnderTheHand> popup;
  Ref<Object> target;
};

TEST_F(IndicatorHand, WaitsUntilAPopupHasOpenedAndOnlyThatOnce) {
  hand->PlacePointer(*target, CanvasId::UIParticles, *popup, {0, 20});
  // Two frames are too few for the opening animation, so the hand must still be waiting; a second
  // is enough.
  journey.Frames(2);
  EXPECT_FALSE(journey.IsShown("pointer"));
  journey.Wait(1);
  EXPECT_LT(Length(journey.Find("pointer").WorldCenter() - target->WorldCenter() - Vec2{0, 20}), 1);

  hand->Hide();
  popup->Close();
  // The first opening used up the subscription, so this second one must not bring the hidden hand
  // back.
  popup->Open();
  journey.Wait(1);
  EXPECT_FALSE(journey.IsShown("pointer"));
}

TEST_F(IndicatorHand, ComesFromTheSideToABackButtonAndFromAboveToTheBottom) {
  journey.Wait(1);
  hand->Show();
  hand->PlacePointerOverBackButton(*target, CanvasId::UIParticles);
  // The pointer's centre lies on the target at any angle, so the place of the finger tells where
  // the hand comes from.
  EXPECT_GT(journey.Find("finger").WorldCenter().x, target->WorldCenter().x + 50);

  hand->PlacePointer(*target, CanvasId::UIParticles);
  EXPECT_GT(journey.Find("finger").WorldCenter().y, target->WorldCenter().y + 50);
  // Moved this low, the target leaves less than the needed 190 below it. The next frame's
  // LateUpdate turns the hand round.
  target->SetWorldCenter({540, 1850});
  journey.Frames();
  EXPECT_LT(journey.Find("finger").WorldCenter().y, 1800);
}

}  // namespace
