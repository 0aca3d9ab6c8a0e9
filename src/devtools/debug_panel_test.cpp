/*
 * Tests the panel from the side of a developer: values are set as text through the options that
 * the panel shows, and the list is compared as printed lines. The first test follows a record's
 * fields through writing, clamping and reading; the second follows groups of buttons as they are
 * added, merged, sorted and given up.
 */
#include "devtools/debug_panel.h"

#include <gmock/gmock.h>

#include "platform/engine/shell/device.h"
#include "toolkit/player_prefs.h"

using testing::ElementsAre;

namespace {

enum class Weather { Clear, Fog };

struct Cheats {
  bool isInvisible = {};
  int wood = {};
  float speed = {};
  std::string name = {};
  Weather weather = {};
  std::vector<int> found = {};

  bool operator==(const Cheats&) const = default;
  static constexpr auto fields =
      Fields(Field{"isInvisible", &Cheats::isInvisible}, Field{"wood", &Cheats::wood},
             Field{"speed", &Cheats::speed}, Field{"name", &Cheats::name},
             Field{"weather", &Cheats::weather}, Field{"found", &Cheats::found});
};

class DebugPanelTest : public testing::Test {
 protected:
  // The reference points into options owned by a hold, so it is good only while the test keeps
  // that hold. A missing name throws, which fails the test at once.
  const DebugOption& Find(std::string_view name) const {
    for (const auto& category : panel.Categories()) {
      for (const DebugOption* option : category.options) {
        if (option->name == name) return *option;
      }
    }
    throw std::out_of_range(std::string(name));
  }
  // "Category: names in their order"
  std::vector<std::string> Shown() const {
    std::vector<std::string> shown;
    for (const auto& category : panel.Categories()) {
      shown.push_back(category.name + ":");
      for (const DebugOption* option : category.options) shown.back() += " " + option->Label();
    }
    return shown;
  }

  // The order matters: the preferences are built on the device, and the panel on the preferences.
  Device device;
  PlayerPrefs playerPrefs{device.GetPreferences()};
  DebugPanelModel panel{playerPrefs};
};

}  // namespace

TEST_F(DebugPanelTest, ChangesTheFieldsOfARecordWithinTheirRange) {
  Cheats cheats{.wood = 3, .speed = 1, .found = {4, 5}};
  DebugOptions options("Cheats");
  options.AddFields(cheats);
  options["wood"].range = {1, 200};
  options["speed"].range = {0.1, 100};
  const auto hold = panel.Add(std::move(options));

  Find("isInvisible").Set("true");
  Find("wood").Set("150");
  Find("speed").Set("2.5");
  // Values are written as JSON, hence the inner quotes; the enum below is set by its number, 1 for
  // Fog.
  Find("name").Set("\"Ann\"");
  Find("weather").Set("1");
  EXPECT_EQ(cheats, (Cheats{true, 150, 2.5f, "Ann", Weather::Fog, {4, 5}}));

  // Out of range is clamped, not refused: 201 becomes 200 and -3 becomes 0.1.
  Find("wood").Set("201");
  Find("speed").Set("-3");
  EXPECT_EQ(cheats.wood, 200);
  EXPECT_EQ(cheats.speed, 0.1f);
  // Text that is no number throws and leaves the old value in place.
  EXPECT_THROW(Find("wood").Set("much"), JsonError);
  EXPECT_EQ(cheats.wood, 200);

  // Options read the record itself, so a change made by the game shows without a new Add.
  cheats.wood = 7;  // by the game
  EXPECT_EQ(Find("wood").read(), "7");
  EXPECT_EQ(Find("found").read(), "[4,5]");
  // A list can be shown but has no write function.
  EXPECT_FALSE(Find("found").write);
}

TEST_F(DebugPanelTest, OptionsComeAndGoWithTheirOwnersAndKeepTheirOrder) {
  const auto button = [](DebugOptions& options, const char* name, int order) -> DebugOption& {
    DebugOption& option = options.AddButton(name, [] {});
    option.order = order;
    return option;
  };
  DebugOptions energy("Gameplay");
  button(energy, "Refill", 10);
  // An option may leave its group: this one is shown under Weather, although its hold is that of
  // energy.
  button(energy, "Fog", 0).category = "Weather";
  button(energy, "Empty", 10).label = "Use it up";
  const auto energyHold = panel.Add(std::move(energy));
  DebugOptions levels("Gameplay");
  // Both groups are called Gameplay and become one category. There 2 comes before the two tens,
  // which stay in the order they were added.
  button(levels, "LevelUp", 2);
  auto levelsHold = panel.Add(std::move(levels));
  DebugOptions settings("Settings");
  button(settings, "Fetch", 0);
  const auto settingsHold = panel.Add(std::move(settings), DebugPlace::First);

  EXPECT_THAT(Shown(),
              ElementsAre("Settings: Fetch", "Gameplay: LevelUp Refill Use it up", "Weather: Fog"));
  // Giving up the hold removes LevelUp alone; the category stays because energy still fills it.
  levelsHold.reset();
  EXPECT_THAT(Shown(),
              ElementsAre("Settings: Fetch", "Gameplay: Refill Use it up", "Weather: Fog"));
}
