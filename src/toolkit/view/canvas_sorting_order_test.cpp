/*
 * Checks the layer table with a small set of canvases: how live layers follow it, how it is
 * written, and what is told when an entry or the whole table is missing. The fixture puts one
 * table into the engine's scope, where the layer components find it, and the tests change that
 * same table.
 */
#include "toolkit/view/canvas_sorting_order.h"

#include <gmock/gmock.h>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/engine.h"

using testing::ElementsAre;

namespace {

enum class TestCanvas { World, Hud, Popups, Unlisted };

class TestCanvasOrder : public BaseCanvasSortingOrderSettings<TestCanvas> {
 public:
  using BaseCanvasSortingOrderSettings::BaseCanvasSortingOrderSettings;

 protected:
  std::string NameOf(TestCanvas canvas) const override {
    // Only the canvas that is left out on purpose has a name, so a report about another one would
    // show up as "?".
    return canvas == TestCanvas::Unlisted ? "Unlisted" : "?";
  }
};

using TestCanvasLayer = BaseCanvasSortingOrder<TestCanvas, TestCanvasOrder>;

class CanvasOrder : public testing::Test {
 protected:
  // Has to happen before a layer component is added, as that asks for the table as soon as it is
  // created.
  CanvasOrder() { engine.scope.AddExisting(order); }

  Engine engine{{}};
  TestCanvasOrder order{engine.resources};
};

}  // namespace

TEST_F(CanvasOrder, ChangingTheListLayersLiveCanvasesAnew) {
  order.Read(R"({"serializedEntries": [0, 1, 2]})");
  std::vector<std::string> names;
  const auto fromBackToFront = [&] {
    names.clear();
    for (const Shown& shown : engine.stage.CollectShown()) names.push_back(shown.object->name);
    return names;
  };
  for (const auto& [name, canvas] : {std::pair("popup", TestCanvas::Popups),
                                     {"hud", TestCanvas::Hud},
                                     {"map", TestCanvas::World}}) {
    // Added from front to back, the reverse of the expected order, so the result must come from
    // the layers and not from the order of adding.
    engine.stage.Root().AddChild(name).Add<TestCanvasLayer>().SetCanvasId(canvas);
  }
  EXPECT_THAT(fromBackToFront(), ElementsAre("map", "hud", "popup"));
  order.Read(R"({"serializedEntries": [0, 2, 1]})");
  // Reading alone changes only the table. The event makes the live canvases look again: popups
  // move to order 1, layer 100, and the hud to order 2, layer 200.
  order.RaiseOnChange();
  EXPECT_THAT(fromBackToFront(), ElementsAre("map", "popup", "hud"));
  engine.stage.Root().Find("map")->Destroy();
  order.RaiseOnChange();
  EXPECT_THAT(fromBackToFront(), ElementsAre("popup", "hud"));
}

TEST_F(CanvasOrder, IsWrittenWithoutGapsAndRepetitions) {
  // Sorted, this is Hud 2, Popups 5, World 5, Hud 7. Equal orders keep their places in the list
  // and the second Hud is dropped, so the numbers 1, 2, 0 are written.
  order.Entries = {
      {TestCanvas::Popups, 5}, {TestCanvas::World, 5}, {TestCanvas::Hud, 2}, {TestCanvas::Hud, 7}};
  order.Read(order.Write());
  EXPECT_EQ(order.GetSortingOrder(TestCanvas::Hud), 0);
  EXPECT_EQ(order.GetSortingOrder(TestCanvas::Popups), 1);
  EXPECT_EQ(order.GetSortingOrder(TestCanvas::World), 2);
  EXPECT_EQ(order.Entries.size(), 3u);
}

TEST_F(CanvasOrder, TellsWhatIsMissing) {
  EXPECT_THROW(order.GetSortingOrder(TestCanvas::Hud), InvalidOperationError) << "no table yet";
  EXPECT_THROW(order.Read(R"({"serializedEntries": ["Hud"]})"), FormatError);
  EXPECT_THROW(order.Read("[]"), FormatError);
  order.Read(R"({"serializedEntries": [1]})");
  std::vector<std::string> logged;
  const LogListener listener([&](const LogEntry& entry) { logged.push_back(entry.text); });
  EXPECT_EQ(order.GetSortingOrder(TestCanvas::Hud), 0);
  // Both canvases give 0, the first by its place and this one for want of an entry; only the log
  // tells them apart.
  EXPECT_EQ(order.GetSortingOrder(TestCanvas::Unlisted), 0);
  EXPECT_THAT(logged, ElementsAre(testing::HasSubstr("Canvas Id not found. CanvasId: Unlisted")));
}
