/*
 * Builds templates from files in a temporary folder through a whole Engine, and checks the
 * resulting trees, the error texts and the filling of slots. The fixture registers two views and
 * writes a template for each, a Bar with a Counter inside; the tests add further files before
 * creating from them.
 */
#include "platform/engine/scene/templates.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

namespace {

class Counter : public View {
 public:
  using View::View;
  // Starts at the parent, so that this view is not its own answer.
  void OnCreated() override { outer = GetObject().Parent()->InParents<View>(); }
  View* outer = nullptr;
  Part<Text> amount{*this, "amount"};
};

class Bar : public View {
 public:
  using View::View;
  Part<Counter> coins{*this, "coins"};
  Part<Text> amount{*this, "amount"};  // its own, not that of the counter inside
};

class TemplatesTest : public testing::Test {
 protected:
  TemplatesTest() {
    engine.templates.Register<Counter>("Counter");
    engine.templates.Register<Bar>("Bar");
    folder.Write("Hud/Counter.xml",
                 R"(<Counter size="80 20" skin="pill"><Text id="amount" text="0"/></Counter>)");
    folder.Write("Hud/Bar.xml", R"(<Bar size="300 100">
        <Counter id="coins" at="150 50" opacity="0.5"/>
        <Text id="amount" at="10 10">seven</Text></Bar>)");
  }

  // Declared before `engine`, which needs its path and is destroyed first.
  const TemporaryFolder folder;
  Engine engine{{folder.Path()}};
};

}  // namespace

TEST_F(TemplatesTest, BuildNestedViewsWithTheirParts) {
  Bar& bar = engine.templates.Create<Bar>("Hud/Bar", engine.stage.Root());
  // The counter's "amount" comes earlier in the tree, so a search that entered nested views would
  // find "0" here.
  EXPECT_EQ(bar.amount->GetText(), "seven");
  EXPECT_EQ(bar.coins->amount->GetText(), "0");
  EXPECT_EQ(bar.coins->outer, &bar);
  EXPECT_EQ(bar.coins->GetObject().Get<Panel>()->Skin(), "pill");
  // The bar's centre lies at the screen's corner, so its own corner is at (-150, -50). Adding
  // (150, 50) puts the counter's centre at (0, 0), and half of 80 by 20 goes off that.
  EXPECT_EQ(bar.coins->GetObject().WorldRect(), (Rect{-40, -10, 80, 20}));
  EXPECT_EQ(bar.coins->GetObject().opacity, 0.5f);
}

TEST_F(TemplatesTest, SayWhatIsWrong) {
  folder.Write("Hud/Broken.xml", "<!-- free -->\n<Bar><Text id='amount'/></Bar>");
  folder.Write("Hud/Unknown.xml", "<Nonsense/>");
  Object& root = engine.stage.Root();
  EXPECT_THAT([&] { engine.templates.Create("Hud/Broken", root); },
              testing::ThrowsMessage<ArgumentError>("Hud/Broken.xml:2: Bar has no part \"coins\""));
  EXPECT_THROW(engine.templates.Create("Hud/Unknown", root), ArgumentError);
  EXPECT_THROW(engine.templates.Create("Hud/../../etc", root), ArgumentError);
  // This template builds, but its root bears a Counter, so the typed Create destroys it and
  // throws.
  EXPECT_THROW(engine.templates.Create<Bar>("Hud/Counter", root), InvalidOperationError);
  // The inner tag finds the very file it stands in, beside itself.
  folder.Write("Hud/Mirror.xml", "<Object><Mirror/></Object>");
  EXPECT_THAT([&] { engine.templates.Create("Hud/Mirror", root); },
              testing::ThrowsMessage<FormatError>(testing::HasSubstr("<Mirror> contains itself")));
  folder.Write("Hud/Unsure.xml", "<Object active='true'/>");
  EXPECT_THAT([&] { engine.templates.Create("Hud/Unsure", root); },
              testing::ThrowsMessage<FormatError>(testing::StartsWith("Hud/Unsure.xml:1: active")));
  folder.Write("Hud/Asker.xml", "<Object>\n<Counter clips='maybe'/></Object>");
  EXPECT_THAT([&] { engine.templates.Create("Hud/Asker", root); },
              testing::ThrowsMessage<FormatError>(
                  testing::StartsWith("Hud/Asker.xml:2: Hud/Counter.xml:1: clips is")));
  folder.Write("Hud/Later.xml", "<Object/>");
  EXPECT_EQ(engine.templates.Create("Hud/Later", root, false).IsActive(), false);
  // The one child is that of Hud/Later.
  EXPECT_EQ(root.Children().size(), 1u) << "a template that fails leaves nothing behind";
}

TEST_F(TemplatesTest, WhatIsWrittenInATagFillsTheSlotsOfItsTemplate) {
  folder.Write("Widgets/Frame.xml", R"(<Object>
      <Slot name="head"><Object id="hills"/></Slot><Object id="sill"/><Slot/></Object>)");
  folder.Write("Hud/Question.xml", R"(<Object><Frame id="frame">
      <Slot/><Object id="buttons"/></Frame></Object>)");
  folder.Write("Hud/Page.xml", R"(<Object>
      <Frame id="direct"><Object id="body"/><Object id="face" slot="head"/></Frame>
      <Question><Object id="text"/></Question></Object>)");
  const Object& page = engine.templates.Create("Hud/Page", engine.stage.Root());
  const auto childrenOf = [&](std::string_view id) {
    std::string names;
    for (const auto& child : page.Find(id)->Children()) names += child->name + " ";
    return names;
  };
  // `face` replaces `hills` in the head, and `body` goes to the unnamed slot after `sill`,
  // whatever their order in the tag.
  EXPECT_EQ(childrenOf("direct"), "face sill body ");
  // Nothing is meant for the head, so `hills` stays. The <Slot/> inside Question's Frame tag
  // passes on `text` from the page, and `buttons` follows it.
  EXPECT_EQ(childrenOf("frame"), "hills sill text buttons ");
}
