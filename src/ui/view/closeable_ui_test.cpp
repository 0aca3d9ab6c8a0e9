/*
 * Tests the stack, the dimmer, the popups and their helpers in a whole engine, with taps and the
 * back key where the way of closing matters. The popups are made from XML and go by the id of
 * their object, so Stacked() gives the stack as one word from the bottom up, as in "acb", and
 * InFrontOfOverlay() names what stands just before the dimmer. A NamedPopup can be told to leave
 * others open, to stay open or to throw when it is closed.
 */
#include <gmock/gmock.h>

#include "ui/non_stackable_ui.h"
#include "ui/testing/test_screens.h"
#include "ui/view/canvas_sorting.h"
#include "ui/view/fullscreen_raycast_blocker.h"
#include "ui/view/generic_popups.h"
#include "ui/view/poolable_ui_view.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class NamedPopup : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return GetObject().name; }
  bool CloseEverythingOnTop() const override { return closesOthers; }
  void OnClosed() override {
    if (throws) throw Error("stuck");
    // With staysOpen the base is not called, so the object stays active although CanClose has
    // agreed.
    if (!staysOpen) OverlayedCloseableUI::OnClosed();
  }

  bool closesOthers = true;
  bool staysOpen = false;
  bool throws = false;
};

class ScreenStack : public testing::Test {
 protected:
  ScreenStack() { screens.Get<Templates>().Register<NamedPopup>("NamedPopup"); }

  NamedPopup& Make(const std::string& id) {
    // Made inactive, since showing the object would already open it.
    return screens.Make<NamedPopup>(
        "<NamedPopup id='" + id + "' stretch='both' animation='UI/Popup'>" +
            "<PopupFrame><PopupCloseButton slot='corner'/></PopupFrame></NamedPopup>",
        false);
  }
  NamedPopup& Open(const std::string& id) {
    NamedPopup& popup = Make(id);
    popup.Open();
    return popup;
  }
  std::string Stacked() {
    std::string ids;
    for (const ICloseable* screen : screens.Stack().Closeables()) ids += screen->UIId();
    return ids;
  }
  std::string InFrontOfOverlay() {
    if (!journey.IsShown("overlay")) return "";
    const Object& overlay = journey.Find("overlay");
    // The next sibling is what is drawn right after the dimmer. If the dimmer stood last, at()
    // would throw and the test would fail.
    return overlay.Parent()->Children().at(overlay.SiblingIndex() + 1)->name;
  }

  TestScreens screens;
  Journey& journey = screens.journey;
};

}  // namespace

TEST_F(ScreenStack, EscapeClosesFromTheTopAndTheOverlayFollows) {
  int emptyCloses = 0;
  const auto listening = screens.Stack().OnEmptyClose.Subscribe([&] { ++emptyCloses; });
  NamedPopup& c = Make("c");
  NamedPopup& a = Open("a");
  Open("b");
  c.Open();
  // The second call must change nothing: three events and three sounds for three popups.
  c.Open();
  EXPECT_THAT(screens.analytics.events,
              ElementsAre(HasSubstr("screen_a"), R"(screen_b {"source":"a"})",
                          R"(screen_c {"source":"b"})"));
  EXPECT_EQ(screens.sounds.effects.size(), 3u);
  EXPECT_EQ(InFrontOfOverlay(), "c");

  screens.Escape();
  EXPECT_EQ(InFrontOfOverlay(), "b");
  // Near the corner the tap hits the dimmer, which acts like the back key and closes b.
  journey.Tap({20, 20});
  EXPECT_EQ(Stacked(), "a");
  journey.Wait(0.5);
  journey.Tap({540, 960});  // on its window
  // Without the back button Escape leaves the popup open, as the tap on its window did.
  screens.Stack().SetHandleBackButton(false);
  screens.Escape();
  EXPECT_TRUE(a.IsOpen());
  screens.Stack().SetHandleBackButton(true);
  journey.Press("closeButton");
  EXPECT_EQ(InFrontOfOverlay(), "");
  // Closing the last popup is no empty close; only the next back key, with nothing left to close,
  // counts as one.
  EXPECT_EQ(emptyCloses, 0);
  screens.Escape();
  EXPECT_EQ(emptyCloses, 1);
  EXPECT_THAT(screens.errors, IsEmpty());
}

TEST(ClosedPopup, IsGoneAtOnceButItsPictureFades) {
  struct Witness : Component {
    using Component::Component;
    // Notes the opacity with which the popup is drawn. seenAfter sets it to 0 first, so 0 also
    // means that it was not drawn at all.
    void Draw(Painter&, const Shown& shown) override { seen = shown.opacity; }
    float seen = 0;
  };
  TestScreens screens(ShellSettings::Display::Hidden);
  screens.Get<Templates>().Register<NamedPopup>("NamedPopup");
  auto& popup = screens.Make<NamedPopup>(
      "<NamedPopup id='popup' stretch='both' animation='UI/Popup'><Object "
      "id='window'/></NamedPopup>",
      false);
  auto& witness = popup.GetObject().Add<Witness>();
  const auto seenAfter = [&](double seconds) {
    witness.seen = 0;
    screens.journey.Wait(seconds);
    return witness.seen;
  };
  popup.Open();
  EXPECT_EQ(seenAfter(0.5), 1);
  popup.Close();
  EXPECT_FALSE(popup.IsOpen());
  // IsOpen is false at once, but 0.05 seconds after closing the picture is still half there, and
  // after 0.25 seconds in all it is gone.
  const float soon = seenAfter(0.05);
  EXPECT_TRUE(soon > 0 && soon < 1) << soon;
  EXPECT_LT(seenAfter(0.2), 0.01f);

  popup.Open();
  Object& other = popup.GetObject().Parent()->AddChild("other");
  other.Add<Witness>();
  screens.journey.Frames();
  other.DestroyAtEndOfFrame();  // it was drawn together with the popup
  screens.journey.Frames();
  // Closed and destroyed in one go, after a neighbour has gone as well: the fading picture must
  // not trip over objects that no longer exist.
  popup.Close();
  popup.GetObject().Destroy();
  screens.journey.Frames(3);
  EXPECT_THAT(screens.errors, IsEmpty());
}

TEST_F(ScreenStack, OneThatHasOpenedBehindAnotherClosesByItself) {
  NamedPopup& front = Make("a");
  NamedPopup& behind = Make("b");
  // Puts a one layer higher, so b opens behind it although it is opened later. Here the last one
  // opened is not the one in front.
  front.GetObject().SetLayer(front.Layer() + 1);
  const struct {
    std::function<void()> close;
    std::string left;
  } cases[] = {{[&] { screens.Escape(); }, "b"},
               {[&] { front.Close(); }, "b"},
               {[&] { behind.Close(); }, "a"},
               {[&] { screens.Stack().CloseAll(); }, ""}};
  // Both are opened anew for each way of closing, and whatever it leaves is cleared before the
  // next.
  for (const auto& each : cases) {
    front.Open();
    behind.Open();
    each.close();
    EXPECT_EQ(Stacked(), each.left);
    screens.Stack().CloseAll();
  }
}

TEST_F(ScreenStack, APageThatCoversAPopupClosesWhileThatRefuses) {
  NamedPopup& page = Open("a");
  // Moves the open page into another container, in front of the popups. The b that opens later is
  // therefore not on top of it, and its refusal does not keep the page open.
  page.GetObject().SetParent(screens.Get<PersistentUIView>().FullScreenOverlayUIContainer());
  Open("b").SetCanClose(false);
  page.Close();
  EXPECT_EQ(Stacked(), "b");
}

// Whatever it is, in the same layer or above.
TEST_F(ScreenStack, EscapeClosesNothingBehindWhatTakesAllTouches) {
  int emptyCloses = 0;
  const auto listening = screens.Stack().OnEmptyClose.Subscribe([&] { ++emptyCloses; });
  Open("a");
  const char* covers[] = {"<Object stretch='both' solid='yes'/>", "<Button stretch='both'/>",
                          "<Object stretch='both' solid='yes' canvas='IAPOverlay'/>"};
  for (const char* xml : covers) {
    // The cover is no screen and so not on the stack, yet Escape must see it and leave a alone.
    Object& cover = screens.Make<Component>(xml).GetObject();
    screens.Escape();
    EXPECT_EQ(Stacked(), "a");
    NamedPopup& inFront = Make("b");
    // In the cover's layer but added after it, b stands in front, so Escape closes b and still not
    // a.
    inFront.GetObject().SetLayer(cover.Layer());
    inFront.Open();
    screens.Escape();
    EXPECT_EQ(Stacked(), "a");
    inFront.GetObject().Destroy();
    cover.Destroy();
  }
  // Takes touches too, but leaves part of the screen free, so it does not protect a.
  screens.Make<Component>("<Object size='900 900' solid='yes'/>");  // a bar, a card
  screens.Escape();
  EXPECT_EQ(Stacked(), "");

  // With the stack empty, a cover also keeps Escape from counting as an empty close.
  Object& cover = screens.Make<Component>(covers[0]).GetObject();
  screens.Escape();
  EXPECT_EQ(emptyCloses, 0);
  SetCanvas(cover, CanvasId::Animatic);  // who watches a story may leave
  screens.Escape();
  EXPECT_EQ(emptyCloses, 1);
}

TEST_F(ScreenStack, OneThatRefusesStaysAndComesToTheTop) {
  NamedPopup& a = Open("a");
  NamedPopup& b = Open("b");
  Open("c");
  b.SetCanClose(false);
  // Now b asks to close without taking c along, and refuses. Nothing closes, but b moves from the
  // middle to the top: "abc" becomes "acb".
  b.closesOthers = false;
  b.Close();
  EXPECT_EQ(Stacked(), "acb");
  // What lies above a would have to close first, and b, at the top, refuses. So c stays as well.
  a.Close();
  screens.Stack().CloseScreens();
  EXPECT_EQ(Stacked(), "acb");

  b.SetCanClose(true);
  screens.Stack().CloseScreensAbove("a");
  EXPECT_EQ(Stacked(), "a");
  // Agrees to close but does not. CloseAll must still come to an end, and a below it stays open.
  Open("d").staysOpen = true;
  screens.Stack().CloseAll();
  screens.Stack().CloseScreens();
  EXPECT_EQ(Stacked(), "ad");
}

TEST_F(ScreenStack, ADestroyedOneLeavesNoGhost) {
  int closes = 0;
  NamedPopup& a = Open("a");
  NamedPopup& b = Open("b");
  NamedPopup& c = Open("c");
  const auto listening = b.OnClose.Subscribe([&] { ++closes; });
  // Both refuse, so destroying b has to get past its own refusal and past c above it. Only b
  // leaves, and its listeners hear of it once.
  b.SetCanClose(false);
  c.SetCanClose(false);
  b.GetObject().Destroy();
  EXPECT_EQ(Stacked(), "ac");
  EXPECT_EQ(closes, 1);
  c.GetObject().Destroy();
  EXPECT_EQ(InFrontOfOverlay(), "a");

  // Here d asks to open while a is still closing and is destroyed before that has ended. It must
  // leave neither an entry on the stack nor a dimmer.
  const auto whileWaiting = a.OnClose.Subscribe([&] { Open("d").GetObject().Destroy(); });
  a.Close();
  EXPECT_EQ(Stacked(), "");
  EXPECT_EQ(InFrontOfOverlay(), "");
}

TEST_F(ScreenStack, CloseHandlersMayOpenAndCloseOthers) {
  NamedPopup& a = Open("a");
  NamedPopup& b = Open("b");
  NamedPopup& c = Open("c");
  // As soon as c is closed it opens again, so the way down to a is never free and all three stay.
  Subscription handler = c.OnClose.Subscribe([&] { c.Open(); });
  a.Close();
  EXPECT_EQ(Stacked(), "abc");
  EXPECT_EQ(InFrontOfOverlay(), "c");

  // Replaces the handler that reopens c. Closing b first closes c, whose handler asks for b again
  // in the middle of it; a must not be closed in its place.
  handler = c.OnClose.Subscribe([&] { b.Close(); });  // the very one that is being closed down to
  b.Close();
  EXPECT_EQ(Stacked(), "a");

  // Although its OnClosed throws, d leaves the stack. The failure is logged and does not reach the
  // caller, and a stays open.
  Open("d").throws = true;
  screens.Stack().CloseAll();
  EXPECT_EQ(Stacked(), "a");
  EXPECT_THAT(screens.errors, Contains("Failed to close d"));
}

TEST_F(ScreenStack, OneThatIsClosedWhileItOpensNeverSaysThatItHasOpened) {
  int opened = 0;
  NamedPopup& a = Make("a");
  const auto listening = a.OnOpenAnimationFinished.Subscribe([&] { ++opened; });
  a.Open();
  // Long enough to be within the opening animation, which the close must cut off without a late
  // event.
  journey.Wait(0.1);
  a.Close();
  journey.Wait(1);
  EXPECT_EQ(opened, 0);
  a.Open();
  journey.Wait(1);
  EXPECT_EQ(opened, 1);

  a.Close();
  // This bare popup has no animation and gets no dimmer, so none must be left over from a either.
  screens.Make<NamedPopup>("<NamedPopup id='plain'/>", false).Open();
  EXPECT_EQ(InFrontOfOverlay(), "");
}

TEST_F(ScreenStack, ATurnEndsWhenItsPopupHasClosedOrDoesNotOpen) {
  int ended = 0;
  // Makes a hold that counts its own end, so ended tells how many turns are over.
  const auto turn = [&] { return UIHold([&] { ++ended; }); };
  NamedPopup& popup = Make("a");
  popup.Open(turn());
  // The empty hold must not replace the one that is already kept, or the turn would end early.
  popup.Open(UIHold());  // he has asked for it, too
  // Opens it again from within the close, so the turn goes on and ended stays 0. Without this
  // handler the next close ends it.
  Subscription handler = popup.OnClose.Subscribe([&] { popup.Open(); });
  popup.Close();
  EXPECT_EQ(ended, 0);
  handler = {};
  popup.Close();
  EXPECT_EQ(ended, 1);

  // The popup closes while Open is still running; the turn that was handed in must end all the
  // same.
  handler = popup.OnOpen.Subscribe([&] { popup.Close(); });
  popup.Open(turn());
  EXPECT_EQ(ended, 2);
}

TEST_F(ScreenStack, AnAlertWorksWithAndWithoutAGame) {
  auto& popups = screens.Get<PopupManager>();
  std::string answers;
  // Each callback adds its own sign, so the string also shows the order of the answers.
  const auto answer = [&](char sign) { return [&answers, sign] { answers += sign; }; };
  // The first round has no stack: the alert shows without being listed, and Escape does not take
  // it away. The button answers in both rounds, which gives "!!".
  for (const bool hasGame : {false, true}) {
    if (hasGame) popups.SetStack(screens.Stack());
    popups.DisplayAlert("No room", "Free some.", answer('!'), "OK", 2);
    EXPECT_EQ(Stacked(), hasGame ? "generic_alert" : "");
    screens.Escape();
    journey.Press("confirmButton");
    EXPECT_FALSE(journey.IsShown("AlertPopup"));
    journey.Wait(1);  // the next one lies under the same finger
  }

  // Lies under the three confirmations that follow and is answered last, by the final Escape.
  popups.DisplayDialog("Hello", "", 0, answer('d'));
  // The empty string stands for Escape, which adds no sign; the buttons add n and y.
  for (const std::string way : {"", "cancelButton", "confirmButton"}) {
    popups.DisplayConfirmation("Sure?", "", answer('n'), answer('y'), "No", "Yes", 0);
    journey.Frames();
    way.empty() ? screens.Escape() : journey.Press(way);
    journey.Wait(1);
  }
  screens.Escape();
  EXPECT_EQ(answers, "!!nyd");
  EXPECT_THAT(screens.errors, IsEmpty());
}

TEST_F(ScreenStack, WhatFailsTwiceIsToldOnce) {
  auto& popups = screens.Get<PopupManager>();
  popups.SetStack(screens.Stack());
  std::string answers;
  const auto tell = [&](char sign) {
    const auto answer = [&answers, sign] { answers += sign; };
    popups.DisplayAlert("Disk full", "", answer, "OK", 2);
  };
  // The second alert with the same text joins the first: one popup, one press, both callbacks in
  // order. The second round shows that the same text can be told again once the alert has closed.
  for (const std::string expected : {"ab", "abab"}) {
    tell('a');
    tell('b');
    EXPECT_EQ(Stacked(), "generic_alert");
    journey.Wait(1);
    journey.Press("confirmButton");
    EXPECT_EQ(answers, expected);
    EXPECT_EQ(Stacked(), "");
  }
}

TEST_F(ScreenStack, HoldsLastUntilTheLastIsDropped) {
  auto& bars = screens.Get<PersistentUIAnimation>();
  UIHold first = bars.HoldInput();
  UIHold second = bars.HoldInput();
  // One hold is left, so the bars still take no input.
  first = {};
  EXPECT_FALSE(bars.GetObject().isInteractable);
  second = {};
  EXPECT_TRUE(bars.GetObject().isInteractable);

  Open("a");
  // While this hold is kept, neither the tap on the dimmer nor the back key reaches a.
  UIHold blocked = screens.Get<FullscreenRaycastBlocker>().Enable(true);
  journey.Tap({20, 20});
  screens.Escape();
  EXPECT_EQ(Stacked(), "a");
  blocked = {};
  screens.Escape();
  EXPECT_EQ(Stacked(), "");
  EXPECT_FALSE(journey.GetEngine().input.blockers.IsBlocking());
}

TEST_F(ScreenStack, APoolKeepsTenIdleViews) {
  auto& pools = screens.Get<PoolableMapUIViewFactory>();
  Object& list = screens.Get<PersistentUIView>().PopupsContainer();
  pools.SetupPool("Widgets/ItemProduct", "tiles");
  // The name is taken, so this second set-up must leave the pool as it is.
  pools.SetupPool("Widgets/PopupText", "tiles");  // there is one already
  std::vector<Ref<PoolableUIView>> tiles;
  // One view more than the pool keeps. The first ten to return stay, and the eleventh, tiles[10],
  // is destroyed. The one kept last, tiles[9], is the first to be handed out again.
  for (int i = 0; i < 11; ++i) tiles.emplace_back(pools.GetView<PoolableUIView>(list, "tiles"));
  for (const auto& tile : tiles) tile->Despawn();
  EXPECT_FALSE(tiles[10]);
  EXPECT_EQ(&pools.GetView<PoolableUIView>(list, "tiles"), tiles[9].Get());
  EXPECT_THROW(pools.GetView<PoolableUIView>(list, "rows"), ArgumentError);
}

TEST(NonStackableUI, OpeningOneClosesTheOthersThatStillLive) {
  struct Screen : INonStackableUI {
    void Close() override { ++closes; }
    int closes = 0;
  };
  NonStackableUIController group;
  Screen shop;
  Screen energy;
  group.AddNonStackableUI(shop);
  // This screen dies at the end of the statement, so the group must pass over it when another
  // opens.
  group.AddNonStackableUI(*std::make_unique<Screen>());
  group.AddNonStackableUI(energy);
  // Raised by hand in place of a real opening. The one that opens is spared, and each other living
  // one is closed once.
  shop.OnOpen.Raise(shop);
  EXPECT_EQ(shop.closes, 0);
  EXPECT_EQ(energy.closes, 1);
}
