/*
 * Builds widgets from markup on a test screen, drives them with taps, drags and waits, and checks
 * what is shown, what listeners are told and which errors are logged. Most tests place their
 * markup through the fixture, which wraps it in a full page and hands back the first widget of the
 * wanted type. Time passes when a test calls the journey, so the waits set the exact moment at
 * which a state is checked. The last test stands outside the fixture, as it picks its own display
 * mode.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <tuple>
#include <vector>

#include "platform/engine/input/touch_solid.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/camera.h"
#include "toolkit/localized_text.h"
#include "ui/testing/test_screens.h"
#include "ui/view/canvas_sorting.h"
#include "ui/view/currency_database.h"
#include "ui/view/effects/afterimage.h"
#include "ui/view/effects/ui_particles.h"
#include "ui/view/look_databases.h"
#include "ui/view/spare/button_click_repeater.h"
#include "ui/view/spare/button_click_visual_effect.h"
#include "ui/view/spare/cyclic_selection_ui.h"
#include "ui/view/spare/particle_systems.h"
#include "ui/view/spare/progress_track_element.h"
#include "ui/view/spare/shining_area.h"
#include "ui/view/spare/tabs.h"
#include "ui/view/spare/world_space_anchor.h"
#include "ui/view/widgets/checkbox.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/cost_buttons.h"
#include "ui/view/widgets/fill_bars.h"
#include "ui/view/widgets/iap_button_ui.h"
#include "ui/view/widgets/item_product_ui_view.h"
#include "ui/view/widgets/notification_icon_view.h"
#include "ui/view/widgets/small_views.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Widgets : public testing::Test {
 protected:
  // Gives the first T below a new page. InChildren yields null when there is none, so the markup
  // must hold a T; other parts are reached through the journey or the parent.
  template <class T>
  T& Place(const std::string& xml) {
    auto& page = screens.Make<Solid>("<Object solid='yes' stretch='both'>" + xml + "</Object>");
    journey.Frames();
    return *page.GetObject().InChildren<T>();
  }
  // Needs a Panel on the widget's own object, not on a child.
  static std::string SkinOf(const Component& widget) {
    return widget.GetObject().Get<Panel>()->Skin();
  }

  // Must stay above journey, which is bound to a member of it.
  TestScreens screens;
  Journey& journey = screens.journey;
};

}  // namespace

TEST_F(Widgets, ALockedButtonStaysGreyAndDeaf) {
  auto& button = Place<ColoredButtonUI>(
      "<ColoredButton id='ok' color='Blue' label='Generic/generic_ok' at='540 900'/>");
  int clicks = 0;
  const auto listening = button.OnClick.Subscribe([&] { ++clicks; });
  EXPECT_EQ(journey.Label("ok/text"), "OK");
  button.SetLocked(true);
  // The lock outweighs this call: the first tap lands on the button and is not counted, so two
  // taps leave clicks at 1.
  button.SetInteractable(true);
  journey.Tap({540, 900});
  EXPECT_EQ(SkinOf(button), "button-grey");
  button.SetLocked(false);
  journey.Tap({540, 900});
  EXPECT_EQ(SkinOf(button), "button-blue");
  EXPECT_EQ(clicks, 1);
}

TEST_F(Widgets, AStoresPriceWaitsBehindATurningIcon) {
  auto& button = Place<IAPButtonUI>("<IAPButton/>");
  const Object& price = button.FindPart("text");
  const Object& icon = button.FindPart("loadingIcon");
  // Going back to false at the end checks the way from price to icon as well as the way from icon
  // to price.
  for (const bool isKnown : {false, true, false}) {
    button.SetInteractable(isKnown);
    EXPECT_EQ(price.IsActive(), isKnown);
    EXPECT_EQ(icon.IsActive(), !isKnown);
  }
}

TEST_F(Widgets, ACooldownEndsAlsoWhileItsButtonIsHidden) {
  auto& button = Place<CurrencyButtonUI>("<CurrencyButton/>");
  button.EnterCooldown(2);
  // A colour given during the cooldown is kept for later: the skin is still grey at 1.9 s and
  // turns out blue once the cooldown is over.
  button.SetButtonColor(ButtonColors::Blue);
  journey.Wait(1.9);
  EXPECT_EQ(SkinOf(button), "button-grey");
  EXPECT_FALSE(button.IsInteractable());
  button.GetObject().SetActive(false);
  journey.Wait(0.2);
  // This second cooldown starts on a hidden button and leaves it blue and interactable right away.
  button.EnterCooldown(2);
  EXPECT_EQ(SkinOf(button), "button-blue");
  EXPECT_TRUE(button.IsInteractable());
}

TEST_F(Widgets, BarsStayWithinTheirEnds) {
  auto& bar = Place<TextContinuousFillBarUI>(
      "<TextContinuousFillBarUI><Object id='fill' size='200 30'/><Text id='progressText'/>"
      "</TextContinuousFillBarUI>");
  // The full width is 200. A value of -5 of 10 stops at 0 and 17 of 10 at 200, 0 of 0 gives an
  // empty bar instead of a division by zero, and 3 of 10 gives 60. The label is read after the
  // loop, so it shows the last pair.
  for (const auto& [current, goal, width] :
       {std::tuple(-5, 10, 0), {17, 10, 200}, {0, 0, 0}, {3, 10, 60}}) {
    bar.UpdateSlider(current, goal);
    EXPECT_FLOAT_EQ(bar.FindPart("fill").size.x, width);
  }
  EXPECT_EQ(journey.Label("progressText"), "3/10");
}

TEST_F(Widgets, ABarGlidesToAValueAndIsEmptyUntilThen) {
  auto& bar = Place<ContinuousFillBarUI>(
      "<ContinuousFillBarUI><Object id='fill' size='200 30'/>"
      "<ContinuousFillBarTween id='glide' duration='0.8' ease='linear'/></ContinuousFillBarUI>");
  auto& glide = *bar.GetObject().InChildren<ContinuousFillBarTween>();
  EXPECT_EQ(bar.CurrentValue(), 0);
  glide.TargetValue = 0.8f;
  glide.PlayTween();
  // Half of the 0.8 s at a linear pace brings the bar halfway to 0.8, so to 0.4; the tolerance
  // allows for the length of a frame.
  journey.Wait(0.4);
  EXPECT_NEAR(bar.CurrentValue(), 0.4f, 0.03f);
  glide.TargetValue = 0.2f;  // from where it is
  glide.PlayTween();
  // Longer than the duration, so the bar has reached its end and can be compared exactly.
  journey.Wait(0.9);
  EXPECT_FLOAT_EQ(bar.CurrentValue(), 0.2f);
}

TEST_F(Widgets, AHeldButtonRepeatsInsteadOfClicking) {
  auto& button = Place<ButtonClickRepeater>("<ButtonClickRepeater at='500 500' size='200'/>");
  // Each event adds one character: c for a click, r for a repeat, a dot for the end of repeating.
  // One string thus checks the number and the order together.
  std::string told;
  Subscriptions listening;
  listening += button.OnClick.Subscribe([&] { told += 'c'; });
  listening += button.OnRepeatClick.Subscribe([&] { told += 'r'; });
  listening += button.OnRepeatClickEnd.Subscribe([&] { told += '.'; });
  Input& input = journey.GetEngine().input;
  // Presses, lets something happen after 0.1 s, holds on for the given time and releases wherever
  // the pointer is by then. The second of waiting at the end lets late events show up in the
  // string.
  const auto hold = [&](double seconds, const std::function<void()>& meanwhile) {
    told.clear();
    input.Press(0, {500, 500});
    journey.Wait(0.1);
    meanwhile();
    journey.Wait(seconds);
    input.Release(0, input.PointerPlace());
    journey.Wait(1);
    return told;
  };
  // Held for 0.3 s in all it is a click; held for 0.8 s it repeats three times and the release
  // adds no click.
  EXPECT_EQ(hold(0.2, [] {}), "c");
  EXPECT_EQ(hold(0.7, [] {}), "rrr.");
  EXPECT_EQ(hold(0.7, [&] { input.Move(0, {800, 500}); }), "rrr.") << "it slides off";
  // Sliding off spoils neither kind of press: a short one still clicks, a long one still repeats.
  EXPECT_EQ(hold(0.1, [&] { input.Move(0, {800, 500}); }), "c");
  Object& cover = button.GetObject().Parent()->AddChild("cover");
  cover.size = {1080, 1920};
  cover.at = cover.size / 2;
  cover.Add<Solid>();
  // Hidden until the button is down, for otherwise this full-page Solid would take the press
  // itself. Shown 0.1 s later, it silences the press completely: no click, no repeat and no end.
  cover.SetActive(false);
  EXPECT_EQ(hold(0.7, [&] { cover.SetActive(true); }), "") << "something covers it";
}

TEST_F(Widgets, TabsTellTheTapAndShowWhatTheirOwnerSays) {
  const auto tab = [](const std::string& id, int x) {
    return fmt::format(
        "<TabButtonUI id='{}' button='yes' at='{} 300' size='200'>"
        "<Object id='activeTab'/><Object id='inactiveTab'/></TabButtonUI>",
        id, x);
  };
  auto& tabs = Place<TabSelectionUI>("<TabSelectionUI>" + tab("left", 200) + tab("right", 500) +
                                     "</TabSelectionUI>");
  // The tabs get the ids 7 and 9, which makes 8 an id that HideTab must refuse.
  tabs.Setup(std::array{7, 9});
  journey.Press("right");
  // Without a listener a press is logged as an error, since nobody would switch the tab.
  EXPECT_THAT(screens.errors, ElementsAre("No listeners for OnTabSelected"));
  // The listener plays the owner: a tap only reports an id, and SetTabAsActive is what changes the
  // pictures.
  const auto listening = tabs.OnTabSelected.Subscribe([&](int id) { tabs.SetTabAsActive(id); });
  journey.Press("right");
  EXPECT_TRUE(journey.IsShown("right/activeTab"));
  EXPECT_FALSE(journey.IsShown("left/activeTab"));
  EXPECT_THROW(tabs.HideTab(8), ArgumentError);
}

TEST_F(Widgets, ARingOfElementsWrapsAndSkips) {
  auto& ring = Place<CyclicSelectionUI>(
      "<CyclicSelectionUI stretch='both'><Button id='next' at='900 100' size='100'/>"
      "<Button id='previous' at='100 100' size='100'/></CyclicSelectionUI>");
  // The last entry is the current element, which the ring asks for through the second function;
  // each change it reports is appended and so becomes the new current one.
  std::vector<int> chosen = {4};
  ring.Setup({[] {
                return std::vector{1, 2, 3, 4};
              },
              [&] { return chosen.back(); }, [](int element) { return element != 2; }});
  const auto listening = ring.OnTargetChanged.Subscribe([&](int id) { chosen.push_back(id); });
  // Next wraps from 4 to 1. The drag to the left also means next and skips 2, giving 3. The third
  // gesture moves 200 across but 400 down and is ignored. The drag to the right goes back over 2
  // to 1, and previous wraps to 4.
  journey.Press("next");
  journey.Drag({800, 900}, {300, 950});
  journey.Drag({300, 500}, {500, 900});  // mostly downwards
  journey.Drag({300, 900}, {800, 900});
  journey.Press("previous");
  EXPECT_THAT(chosen, ElementsAre(4, 1, 3, 1, 4));
  // 5 is not among the elements, so the ring has no place to go on from.
  chosen.push_back(5);
  EXPECT_THROW(ring.GoToNextElement(), InvalidOperationError);
}

TEST_F(Widgets, AnAnchorParksWhileItsPointIsOutOfSight) {
  auto& anchor = Place<WorldSpaceAnchor>("<WorldSpaceAnchor size='100'/>");
  Object& point = journey.GetEngine().stage.Root().AddChild("point");
  std::vector<bool> told;
  const auto listening =
      anchor.OnOutOfScreenBounds.Subscribe([&](bool out) { told.push_back(out); });
  anchor.SetPivot(point);
  // The point moves after it was set as the pivot, so the anchor has to keep following it.
  anchor.SetDynamicPivot(true);
  const GroundView view = screens.Get<WorldSight>().View();
  // Each pair holds where the point is seen and where the anchor should be. At 1980 the anchor is
  // parked at (-1000, -1000), while at 1960 it still follows. The first point is far out to the
  // left and yet is followed, so the listener hears just one true and one false.
  for (const auto& [place, shown] : {std::pair<Vec2, Vec2>{{-500, 300}, {-500, 300}},
                                     {{100, 1980}, {-1000, -1000}},
                                     {{100, 1960}, {100, 1960}}}) {
    SetGroundPlace(point, view.ToGround(place));
    journey.Frames(2);
    EXPECT_LT(Length(anchor.GetObject().at - shown), 0.1f);
  }
  EXPECT_THAT(told, ElementsAre(true, false));
}

TEST_F(Widgets, SparksComeInTurnAndGo) {
  auto& area = Place<ShiningArea>("<ShiningArea size='300'><Image/><Image/></ShiningArea>");
  // The last child is the second image, whose turn does not come at once.
  const Object& spark = *area.GetObject().Children().back();
  EXPECT_FALSE(spark.IsActive());
  // The waits below count from the moment the spark lights up, so the test stops here if it never
  // does.
  ASSERT_TRUE(journey.WaitUntil([&] { return spark.IsActive(); }, 1.6));
  journey.Wait(0.5);
  EXPECT_NEAR(spark.opacity, 0.5, 0.05);
  EXPECT_TRUE(journey.WaitUntil([&] { return !spark.IsActive(); }, 0.6));
}

TEST_F(Widgets, AnAfterimageIsLeftOnlyByAScreenThatGoesAlone) {
  Object& screen = Place<Afterimage>("<Object afterimage='Board/Afterimage'/>").GetObject();
  Object& page = *screen.Parent();
  // The screen has no ClipPlayer of its own, so one found below the page belongs to the
  // afterimage.
  const auto isLeft = [&page] { return page.InChildren<ClipPlayer>() != nullptr; };
  screen.SetActive(false);
  journey.Frames(3);
  EXPECT_TRUE(isLeft());
  EXPECT_TRUE(journey.WaitUntil([&] { return !isLeft(); }, 1));

  screen.SetActive(true);
  screen.SetActive(false);
  // Back on without a frame between, the screen must not be covered by its own afterimage.
  screen.SetActive(true);
  EXPECT_FALSE(isLeft()) << "over a screen that is back";

  page.SetActive(false);
  // The one child is the screen: hiding the whole page adds nothing to it.
  EXPECT_EQ(page.Children().size(), 1u) << "on a hidden page";
  page.SetActive(true);
  screen.Destroy();
  EXPECT_FALSE(isLeft()) << "of a destroyed screen";
}

TEST_F(Widgets, ParticlesAllLandOrAllGo) {
  auto& particles = Place<UIParticles>(
      "<UIParticles stretch='both'><Object id='particles'/><Image id='shine' active='no'/>"
      "<Object id='purse' at='500 50'/></UIParticles>");
  int landed = 0;
  const auto listening = particles.OnParticleReachedDestination.Subscribe([&] { ++landed; });
  // Particles need a destination before they can be made.
  EXPECT_THROW(particles.CreateAndPlay(1), InvalidOperationError);
  particles.SetDestination(particles.FindPart("purse"));
  // The return value is the number really made: 100 asked for become 80, and the listener later
  // counts the same 80.
  EXPECT_EQ(particles.CreateAndPlay(100), 80);
  journey.Wait(3);
  EXPECT_EQ(landed, 80);
  EXPECT_FALSE(journey.IsShown("shine"));

  particles.CreateAndPlay(5, Vec2{500, 1500});
  // Hiding the widget removes the five particles in flight without reporting them as landed, so
  // the count stays at 80.
  particles.GetObject().SetActive(false);
  EXPECT_THAT(particles.FindPart("particles").Children(), IsEmpty());
  EXPECT_EQ(landed, 80);
}

TEST_F(Widgets, APooledBurstGoesBackWhenItIsOver) {
  auto& pools = screens.Get<PoolableMapUIViewFactory>();
  Object& page = screens.Get<PersistentUIView>().PopupsContainer();
  // The template has to exist under this name before a pool is set up for it.
  screens.WriteTemplate(
      "Puff",
      "<PoolableParticleSystem><Bursts id='particles' count='3'/></PoolableParticleSystem>");
  pools.SetupPool("Puff");
  auto& puff = pools.GetView<PoolableParticleSystem>(page, "Puff");
  screens.Get<ICoroutineRunner>().StartCoroutine(PoolableParticleSystem::Play(puff));
  journey.Wait(0.5);
  // At 0.5 s the burst is still playing, so the pool must give out another object. That one is
  // never returned, and a second later the first is handed out again, which shows that Play gave
  // it back.
  EXPECT_NE(&pools.GetView<PoolableParticleSystem>(page, "Puff"), &puff);
  journey.Wait(1);
  EXPECT_EQ(&pools.GetView<PoolableParticleSystem>(page, "Puff"), &puff);
}

TEST_F(Widgets, AClicksRingPlaysOnItsButtonAndGoesBack) {
  Object& button = Place<Button>("<Button at='300 400' size='200'/>").GetObject();
  journey.GetEngine().scope.Add<SingletonComponents>();
  Scope& scope = button.GetScope();
  auto& ring = TakeButtonClickEffect(scope);
  // The ring moves onto the button while it plays. Asking for an effect in that time gives a
  // different one; after a second the ring has left the button and can be taken again.
  screens.Get<ICoroutineRunner>().StartCoroutine(ButtonClickVisualEffect::Play(ring, button));
  journey.Frames(3);
  EXPECT_TRUE(ring.IsEnabled());
  EXPECT_EQ(ring.GetObject().WorldCenter(), (Vec2{300, 400}));
  EXPECT_NE(&TakeButtonClickEffect(scope), &ring);
  journey.Wait(1);
  EXPECT_FALSE(ring.GetObject().IsBelow(button));
  EXPECT_EQ(&TakeButtonClickEffect(scope), &ring);
}

TEST_F(Widgets, ACurrencysBurstsAllPlayAlsoThoseThatWereHidden) {
  auto& particle = Place<CurrencyParticle>(
      "<CurrencyParticle><Bursts count='3'/><Bursts count='2' active='no'/></CurrencyParticle>");
  particle.SetCurrencyParticlesSprite("sparkle");
  particle.Play();
  journey.Frames();
  const std::vector<Bursts*> bursts = particle.GetObject().Collect<Bursts>();
  // Two playing bursts mean that the one with active='no' was started too.
  EXPECT_EQ(std::ranges::count_if(bursts, &Bursts::IsPlaying), 2);
}

TEST_F(Widgets, AStopOfATrackShowsHowFarThePlayerHasCome) {
  // InstallWidgets has no name for a plain RewardEntryView, so the test gives it one before the
  // markup uses it.
  screens.Get<Templates>().Register<RewardEntryView>("TrackReward");
  auto& stop = Place<ProgressTrackElement>(R"(<ProgressTrackElement completedColor="#808080">
      <FillBar id="leftBar"><Object id="fill" size="100 20"/></FillBar>
      <FillBar id="rightBar"><Object id="fill" size="100 20"/></FillBar>
      <Object id="circleCurrentStage" active="no"/><Object id="circleStageComplete" active="no"/>
      <TrackReward id="reward"><Image id="icon"/></TrackReward><Object id="check" active="no"/>
    </ProgressTrackElement>)");
  // In order: the circle of the current stage, the circle of a completed stage, the check.
  const auto marks = [&] {
    return std::tuple(journey.IsShown("circleCurrentStage"), journey.IsShown("circleStageComplete"),
                      journey.IsShown("check"));
  };
  stop.SetLeftBarRatio(1);
  // A quarter of the 100 wide fill leaves 25.
  stop.SetRightBarRatio(0.25f);
  stop.EnableSelectedCircle();
  EXPECT_EQ(journey.Find("leftBar/fill").size.x, 100);
  EXPECT_EQ(journey.Find("rightBar/fill").size.x, 25);
  EXPECT_EQ(marks(), std::tuple(true, false, false));
  // Passing true shows the completed circle as the current one goes; the check has its own setter.
  stop.EnableDeselectedCircle(true);
  stop.SetCheckStatus(true);
  EXPECT_EQ(marks(), std::tuple(false, true, true));
}

TEST_F(Widgets, AMarkLightsUpEachTimeItIsShown) {
  Object& mark = Place<NotificationIconView>("<NotificationIcon highlights='yes'/>").GetObject();
  for (int time = 0; time < 2; ++time) {
    EXPECT_TRUE(journey.IsShown("highlight"));
    EXPECT_TRUE(mark.Get<ClipPlayer>()->IsPlaying("NotificationHighlightAnimation"));
    // Switched off by hand, the highlight can pass the second round only if showing the mark
    // lights it again. No frame runs between SetActive(true) and the next checks, so this happens
    // at once.
    mark.Get<NotificationIconView>()->SetHighLightActive(false);
    mark.SetActive(false);
    journey.Frames();
    mark.SetActive(true);
  }
}

TEST_F(Widgets, AMarkShakesASecondAfterEachTimeItHasAppeared) {
  Object& mark = Place<NotificationIconView>("<NotificationIcon shakes='yes'/>").GetObject();
  const ClipPlayer& clips = *mark.Get<ClipPlayer>();
  for (int time = 0; time < 2; ++time) {
    EXPECT_TRUE(clips.IsPlaying("MissionCheckIconAppear"));
    // At 1.2 s the appear clip is over and the pause still runs; at 1.5 s the loop must have
    // begun. With a pause of one second this holds for a clip of roughly 0.2 to 0.5 s. The second
    // round shows that hiding the mark starts the sequence afresh.
    journey.Wait(1.2);
    EXPECT_FALSE(clips.IsPlaying());
    journey.Wait(0.3);
    EXPECT_TRUE(clips.IsPlaying("MissionCheckIconShakeLoop"));
    mark.SetActive(false);
    journey.Frames();
    mark.SetActive(true);
  }
}

TEST_F(Widgets, ACursorShowsOneOfItsTwoPictures) {
  auto& cursor = Place<CursorSprite>(R"(<CursorSprite><Object id="container">
      <Object id="idle"/><Object id="click" active="no"/></Object></CursorSprite>)");
  // The place is set on the container, and its child "click" is found there although it was hidden
  // when the cursor moved.
  cursor.SetPosition({300, 400});
  cursor.SetClick();
  EXPECT_EQ(journey.Find("click").WorldCenter(), (Vec2{300, 400}));
  EXPECT_FALSE(journey.IsShown("idle"));
  cursor.SetIdle();
  EXPECT_TRUE(journey.IsShown("idle") && !journey.IsShown("click"));
}

TEST_F(Widgets, RowsTakeTheirSkinsInTurn) {
  const std::string row = "<Object skin='card' alternates='cell-light cell-dark'/>";
  // Place returns the first row, whose parent is the page, so Collect finds the panels of all
  // three rows. The "card" skin gives each row the Panel that AlternatingBackground needs.
  const Object& list = *Place<AlternatingBackground>(row + row + row).GetObject().Parent();
  std::vector<std::string> skins;
  for (const Panel* panel : list.Collect<Panel>()) skins.push_back(panel->Skin());
  EXPECT_THAT(skins, ElementsAre("cell-light", "cell-dark", "cell-light"));
}

TEST_F(Widgets, EveryCanvasHasItsPlaceAndPopupsStandWhereTheyBelong) {
  using enum CanvasId;
  auto& table = screens.Get<CanvasSortingOrderSettings>();
  for (const EnumName& canvas : EnumNames<CanvasId>::all) {
    // The result is dropped on purpose: asking for each id is enough to get an error logged where
    // the table has no answer.
    table.GetSortingOrder(static_cast<CanvasId>(canvas.value));
  }
  EXPECT_THAT(screens.errors, IsEmpty());
  // Inside this test UIParticles means the canvas id, since the using enum hides the widget class
  // of that name.
  const CanvasId backToFront[] = {FullscreenUI,
                                  PersistentUI,
                                  PersistentUIPopups,
                                  PersistentUIOverlays,
                                  LevelUpFeedbackContent,
                                  PersistentUIPopupOverlays,
                                  FullscreenUIOverlays,
                                  UIParticles,
                                  Transition,
                                  LoadingScreen,
                                  LoadingScreenPopups};
  // Equal neighbours pass as well, for is_sorted objects only to a canvas that lies lower than the
  // one before it.
  EXPECT_TRUE(std::ranges::is_sorted(backToFront, {},
                                     [&](CanvasId id) { return table.GetSortingOrder(id); }));
}

TEST_F(Widgets, TablesAnswerWithTheFirstRowThatFits) {
  const auto& currencies = screens.Get<CurrencyDatabase>();
  EXPECT_EQ(currencies.Get(MapId::Map2, CurrencyType::Hard).emojiIcon, "gem");
  EXPECT_EQ(currencies.Get(MapId::Map0, CurrencyType::Soft).emojiIcon, "coin");
  EXPECT_THROW(currencies.Get(MapId::Invalid, CurrencyType::Soft), InvalidOperationError);

  const auto& piles = screens.Get<HardCurrencySpriteDatabase>();
  // 24 and 25 stand on either side of the border between the first two rows.
  EXPECT_EQ(piles.GetByAmount(24), piles.database[0]);
  EXPECT_EQ(piles.GetByAmount(25), piles.database[1]);
  EXPECT_TRUE(screens.Get<FontAssetDatabase>().GetByLanguageCode("pt-BR"));
  // A language without a font gives an empty result instead of an exception.
  EXPECT_FALSE(screens.Get<FontAssetDatabase>().GetByLanguageCode("ja"));
  EXPECT_NO_THROW(screens.Get<FullscreenUIColorDatabase>().GetById(FullscreenUIColors::Grey));

  // Settings may name a text that only a later version has.
  for (const char* term : {"", "Main/of_a_later_version"}) {
    // Cleared for each term, so that each has to log exactly one error of its own.
    screens.errors.clear();
    EXPECT_EQ(ValidateAndGetTranslation(screens.Get<ILocalizationProvider>(), term), "");
    EXPECT_THAT(screens.errors, ElementsAre(testing::HasSubstr("is null or empty")));
  }
}

// With DUSKWARD_SHOTS it leaves a picture of them all.
TEST(WidgetPage, ShowsEveryWidgetInEveryState) {
  const char* shots = std::getenv("DUSKWARD_SHOTS");
  // A screenshot needs a display, even a hidden one; without the variable the test runs with none.
  TestScreens screens(shots ? ShellSettings::Display::Hidden : ShellSettings::Display::None);
  std::string buttons;
  // The first colour of the enum is left out.
  for (const EnumName& color : std::span(EnumNames<ButtonColors>::all).subspan(1)) {
    buttons += fmt::format("<ColoredButton color='{}' label='Generic/generic_ok' size='210 110'/>",
                           color.name);
  }
  // Put into the page two times, so that Collect finds a widget of each kind for state 0 and
  // another for state 1.
  const std::string twice = R"(<AdButton/><Checkbox skin='field' button='yes' size='84'>
      <Image id='on' sprite='tick' anchor='0.5 0.5' size='64'/></Checkbox><ItemProduct/>
    <Object skin='button-blue' size='120'><NotificationIcon/></Object>)";
  auto& page = screens.Make<Panel>(
      "<Object skin='popup' stretch='both' layout='flow' gap='24' padding='60'>" + buttons + twice +
      twice + R"(<CurrencyButton/><DynamicCostButton/>
      <TextContinuousFillBarUI skin='bar-back' size='400 48'>
        <Object id='fill' skin='bar-fill' pivot='0 0.5' at='0 24' size='400 48'/>
        <Text id='progressText' style='progress' anchor='0.5 0.5'/>
      </TextContinuousFillBarUI></Object>)");

  const Object& all = page.GetObject();
  // The state is both the index of a widget and the flag it gets. CurrencyButton stands in the
  // markup once, so the second CurrencyButtonUI is the one of DynamicCostButton.
  for (const int state : {0, 1}) {
    AdButtonUI& ad = *all.Collect<AdButtonUI>()[state];
    ad.SetButtonText("Watch");
    ad.SetLoadIconActive(state);
    ad.SetInteractable(!state);
    all.Collect<CurrencyButtonUI>()[state]->SetPriceText("<sprite name=Hard> 10");
    all.Collect<CurrencyButtonUI>()[state]->SetLocked(state);
    all.Collect<Checkbox>()[state]->SetSelected(state);
    ItemProductUIView& tile = *all.Collect<ItemProductUIView>()[state];
    tile.SetIcon("present");
    tile.SetRewardText("x3");
    tile.SetInfoButtonActive(!state);
    tile.SetClaimedStatus(state);
    all.Collect<NotificationIconView>()[state]->SetText("12");
    all.Collect<NotificationIconView>()[state]->SetTextActive(state);
  }
  all.InChildren<TextContinuousFillBarUI>()->UpdateSlider(3, 10);
  screens.journey.Frames(10);
  if (shots) screens.journey.Screenshot(std::string(shots) + "/widgets.png");
  EXPECT_THAT(screens.errors, IsEmpty());
}
