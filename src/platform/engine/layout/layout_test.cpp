/*
 * Checks the places and sizes that rows, columns, grids and flows give their children, how a
 * layout shrinks into a limited room, and that unknown kinds are refused. Each test writes XML to
 * a temporary folder and creates an object from it below the stage's root. Texts are replaced by
 * blocks of fixed letter size, so every expected number can be worked out by hand. Some tests
 * rebuild a layout directly, others run whole frames to see that changes are noticed on their own.
 */
#include "platform/engine/layout/layout.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/text/text.h"
#include "platform/engine/text/text_setter.h"

namespace {

// At the usual size every letter is 10 wide and every line 20 high.
class BlockText : public SetText {
 public:
  BlockText(size_t letters, float width, float share)
      : letters_(static_cast<float>(letters)), width_(width), share_(share) {}
  Vec2 Size() const override {
    // A width of 0 or less means unwrapped, and only then does the share count. At a width of 160,
    // 30 letters take ceil(300 / 160) = 2 lines and are 40 high.
    if (width_ <= 0) return Vec2{letters_ * 10, 20} * share_;
    return {width_, 20 * std::ceil(letters_ * 10 / width_)};
  }
  int LineCount() const override { return 1; }
  int GlyphCount() const override { return static_cast<int>(letters_); }
  std::string LinkAt(Vec2) const override { return ""; }
  const std::vector<InlineSprite>& Sprites() const override { return sprites_; }

 private:
  float letters_;
  float width_;
  float share_;
  std::vector<InlineSprite> sprites_;
};

class BlockTexts : public TextSetter {
 public:
  std::shared_ptr<const SetText> Set(std::string_view text, const TextStyle& style,
                                     float width) override {
    // Lets a test see whether anything was measured again.
    ++measured;
    return std::make_shared<BlockText>(text.size(), width, style.size / TextStyle().size);
  }
  const TextStyle& Style(std::string_view name) const override {
    return name == "shrinking" ? shrinking_ : style_;
  }
  void SetFallbackFonts(std::vector<std::string>) override {}
  void SetLanguageFont(std::string) override {}

  int measured = 0;

 private:
  TextStyle style_;
  TextStyle shrinking_ = {.shrinks = true};
};

class LayoutTest : public testing::Test {
 protected:
  LayoutTest() {
    InstallLayout(engine_.templates);
    engine_.stage.texts = &texts_;
  }

  Object& Make(const std::string& xml) {
    // A new name for each call, so that one test can make several templates side by side.
    const std::string name = "Layout" + std::to_string(++made_);
    folder_.Write(name + ".xml", xml);
    return engine_.templates.Create(name, engine_.stage.Root());
  }
  // Seen from the object that holds it.
  static Rect PlaceOf(const Object& object) {
    const Vec2 corner = object.LocalPose().at;
    return {corner.x, corner.y, object.Size().x, object.Size().y};
  }
  static std::vector<Rect> PlacesIn(const Object& object) {
    std::vector<Rect> places;
    for (const auto& child : object.Children()) places.push_back(PlaceOf(*child));
    return places;
  }

  // The order matters: the engine needs the folder's path when it is built and is given the
  // address of the texts, so both come before it and are destroyed after it.
  BlockTexts texts_;
  const TemporaryFolder folder_;
  Engine engine_{{folder_.Path()}};
  int made_ = 0;
};

using testing::ElementsAre;

TEST_F(LayoutTest, ALabelThatShrinksFitsItsButton) {
  Object& button = Make(R"(
      <Object size="100 60">
        <Text id="short" style="shrinking" stretch="x" size="-20 0" text="Watch"/>
        <Text id="long" style="shrinking" stretch="x" size="-20 0" text="Watch and wait.."/>
        <Object id="row" stretch="x" size="-20 0" layout="row" gap="5" fit="y">
          <Object size="15 20"/><Text id="rest" style="shrinking" text="Watch and go"/>
        </Object>
      </Object>)");
  engine_.stage.Layout();
  const auto sizeOf = [&](const char* id) { return button.Find(id)->Get<Text>()->PreferredSize(); };
  // The labels have 100 - 20 = 80 of width, and 5 letters need only 50.
  EXPECT_EQ(sizeOf("short"), Vec2(50, 20));
  // 16 letters would be 160 wide, so the text is set at half its size.
  EXPECT_EQ(sizeOf("long"), Vec2(80, 10));
  // The row leaves 80 - 15 - 5 = 60 for 12 letters that would take 120, so it is half again.
  EXPECT_EQ(sizeOf("rest"), Vec2(60, 10));
}

TEST_F(LayoutTest, NestedLayoutsStandAfterOneFrame) {
  Object& card = Make(R"(
    <Object layout="column" size="200 0" gap="10" padding="20" expand="x">
      <Text id="title">A title of 30 letters or so ...</Text>
      <Object id="buttons" layout="row" gap="10">
        <Object id="wide" flexible="1 0" size="30 40"/>
        <Object id="panel" size="50 60"><Object layout="row" stretch="both" childAlign="right">
          <Object id="deep" size="10 10"/></Object></Object>
      </Object>
      <Object id="mark" ignoresLayout="yes" at="5 6" size="2 2"/>
    </Object>)");
  engine_.Frame();
  EXPECT_EQ(card.size, Vec2(200, 20 + 40 + 10 + 60 + 20));  // the title takes two lines
  EXPECT_EQ(PlaceOf(*card.Find("title")), Rect(20, 20, 160, 40));
  EXPECT_EQ(PlaceOf(*card.Find("buttons")), Rect(20, 70, 160, 60));
  // The row is 160 wide and its children prefer 30 + 10 + 50 = 90, so the flexible one gets the
  // other 70.
  EXPECT_EQ(PlaceOf(*card.Find("wide")), Rect(0, 0, 100, 40));
  EXPECT_EQ(PlaceOf(*card.Find("panel")), Rect(110, 0, 50, 60));
  // Right in a panel of 50 by 60, and centred in height: 50 - 10 = 40 and (60 - 10) / 2 = 25.
  EXPECT_EQ(PlaceOf(*card.Find("deep")), Rect(40, 25, 10, 10));
  // It keeps its own place, and the card's height above has no gap for it either.
  EXPECT_EQ(card.Find("mark")->at, Vec2(5, 6));

  // The inner text makes the whole card higher, and lower again.
  Text& title = *card.Find("title")->Get<Text>();
  // 330 of letters in a width of 160 take three lines, so the card grows by 20 to 170. The short
  // title below takes one line, which makes 130.
  title.SetText(std::string(33, 'a'));
  engine_.Frame();
  EXPECT_EQ(card.size.y, 170);
  title.SetText("short");
  engine_.Frame();
  EXPECT_EQ(card.size.y, 130);

  const int measured = texts_.measured;
  for (int i = 0; i < 3; ++i) engine_.Frame();
  EXPECT_EQ(texts_.measured, measured) << "nothing has changed, so nothing is arranged";
}

TEST_F(LayoutTest, RowSharesItsRoom) {
  Object& row = Make(R"(
    <Object layout="row" size="300 50" gap="10" childAlign="right bottom">
      <Object id="a" size="40 20"/><Text id="b">12345678</Text><Object id="c" size="60 30"/>
    </Object>)");
  RebuildLayout(row);
  // The children and gaps take 200 of 300, so the row starts at 100; each child stands on the
  // lower edge.
  EXPECT_THAT(PlacesIn(row),
              ElementsAre(Rect(100, 30, 40, 20), Rect(150, 30, 80, 20), Rect(240, 20, 60, 30)));
  row.size.x = 160;  // only the text can give way, and wraps
  RebuildLayout(row);
  // 160 - 40 - 60 - 20 leaves 40 for the text, so its 80 of letters take two lines and it is 40
  // high.
  EXPECT_THAT(PlacesIn(row),
              ElementsAre(Rect(0, 30, 40, 20), Rect(50, 10, 40, 40), Rect(100, 20, 60, 30)));
  // It has not forgotten what it wants.
  row.size.x = 300;
  row.Find("a")->SetActive(false);
  RebuildLayout(row);
  // A hidden child takes no gap either: 300 - 80 - 10 - 60 = 150.
  EXPECT_EQ(PlaceOf(*row.Find("b")), Rect(150, 30, 80, 20));
}

TEST_F(LayoutTest, WhatIsTooLargeForItsRoomShrinksAsAWhole) {
  Object& row = Make(R"(
    <Object layout="row" fit="both" gap="10" room="100 60">
      <Object size="45 20"/><Object size="45 20"/><Object id="c" size="90 20" active="no"/>
    </Object>)");
  RebuildLayout(row);
  EXPECT_EQ(row.scale, Vec2(1, 1));
  row.Find("c")->SetActive(true);
  RebuildLayout(row);
  // The third child makes the row 100 + 10 + 90 = 200 wide in a room of 100.
  EXPECT_EQ(row.scale, Vec2(0.5f, 0.5f));
  row.Find("c")->size.y = 240;
  RebuildLayout(row);
  // The tighter axis decides for both: 60 / 240 is less than 100 / 200.
  EXPECT_EQ(row.scale, Vec2(0.25f, 0.25f));

  Object& wide =
      Make(R"(<Object layout="row" size="200 0" room="100 0"><Object size="45 20"/></Object>)");
  RebuildLayout(wide);
  // The object's own 200 counts here, not the 45 of its child, and only the scale changes.
  EXPECT_EQ(wide.scale, Vec2(0.5f, 0.5f));
  EXPECT_EQ(wide.size.x, 200);
}

TEST_F(LayoutTest, AFlowThatShrinksHasMoreInARow) {
  // The 0 in the room sets no limit to the width; only the height has to fit.
  Object& flow = Make(R"(<Object layout="flow" size="100 0" gap="0" room="0 100"/>)");
  const auto scaleWith = [&](int children) {
    while (std::ssize(flow.Children()) < children) flow.AddChild("").size = {50, 50};
    RebuildLayout(flow);
    return flow.scale.x;
  };
  EXPECT_EQ(scaleWith(4), 1);
  // Two in a row would make three rows, 150 high. At 2/3 the flow is 150 wide inside and takes
  // three in a row, and up to three such rows fit into the height of 100, which is enough for
  // nine.
  EXPECT_NEAR(scaleWith(5), 2 / 3.0, 0.01);
  EXPECT_NEAR(scaleWith(9), 2 / 3.0, 0.01);
  // The tenth needs four in a row, so 200 inside and a scale of a half.
  EXPECT_NEAR(scaleWith(10), 0.5, 0.01);
  // The flow gets wider as its scale falls, so seen from outside it keeps its 100.
  EXPECT_LE(flow.Size().x * flow.scale.x, 100.1f);
}

TEST_F(LayoutTest, FlowWraps) {
  const std::string children = R"(
      <Object size="40 20"/><Object size="40 30"/><Object size="500 10"/><Object size="30 10"/>
    </Object>)";
  Object& plain = Make(R"(<Object layout="flow" size="120 0" gap="5" padding="10">)" + children);
  RebuildLayout(plain);
  // The third is cut to the width and stands alone.
  EXPECT_THAT(PlacesIn(plain), ElementsAre(Rect(10, 10, 40, 20), Rect(55, 10, 40, 30),
                                           Rect(10, 45, 100, 10), Rect(10, 60, 30, 10)));
  // Three rows of 30, 10 and 10 with two gaps of 5 and the padding of 20.
  EXPECT_EQ(plain.size.y, 80);

  Object& low = Make(
      R"(<Object layout="flow" size="120 100" gap="5" padding="10" childAlign="right bottom">)" +
      children);
  RebuildLayout(low);
  // Filled from the last child upwards, the rows start at 80, 65 and 30. In the top one the lower
  // child stands on the row's bottom edge, at 40.
  EXPECT_THAT(PlacesIn(low), ElementsAre(Rect(25, 40, 40, 20), Rect(70, 30, 40, 30),
                                         Rect(10, 65, 100, 10), Rect(80, 80, 30, 10)));

  Object& spread = Make(R"(<Object layout="flow" size="100 60" expand="both" childAlign="center">
      <Object size="20 20"/><Object size="20 30" flexible="1 0"/></Object>)");
  RebuildLayout(spread);
  // The flexible child takes the 60 left over, both are stretched to the row's height of 30, and
  // the row is centred in 60.
  EXPECT_THAT(PlacesIn(spread), ElementsAre(Rect(0, 15, 20, 30), Rect(20, 15, 80, 30)));
}

TEST_F(LayoutTest, GridFollowsChildrenThatComeAndGo) {
  Object& grid = Make(R"(
    <Object layout="grid" size="100 0" cell="30 20" gap="5" childAlign="top">
      <Object/><Object/><Object/><Object/>
    </Object>)");
  engine_.Frame();
  EXPECT_THAT(PlacesIn(grid), ElementsAre(Rect(0, 0, 30, 20), Rect(35, 0, 30, 20),
                                          Rect(70, 0, 30, 20), Rect(0, 25, 30, 20)));
  // Four children in three columns make two rows: 20 + 5 + 20.
  EXPECT_EQ(grid.size.y, 45);

  engine_.Frame();
  grid.AddChild("last");  // nobody asks for a new layout here
  grid.Children()[4]->SetSiblingIndex(0);
  engine_.Frame();
  EXPECT_EQ(grid.Find("last")->LocalPose().at, Vec2(0, 0));
  grid.size.x = 65;
  engine_.Frame();
  // (65 + 5) / 35 leaves two columns, so five children take three rows. With one destroyed below,
  // two rows are enough.
  EXPECT_EQ(grid.size.y, 70);
  grid.Children()[0]->Destroy();
  engine_.Frame();
  EXPECT_EQ(grid.size.y, 45);
}

TEST_F(LayoutTest, RefusesUnknownKinds) {
  // Refused when the object is made, not first when it is arranged.
  EXPECT_THROW(Make(R"(<Object layout="spiral"/>)"), ArgumentError);
}

}  // namespace
