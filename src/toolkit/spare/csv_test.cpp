/*
 * Checks how text becomes cells, how cells become typed records, and that a failed download yields
 * no table. The record test also listens to the log, because a bad number or flag shows only there
 * and as a default value in the record.
 */
#include "toolkit/spare/csv.h"

#include <gmock/gmock.h>

#include "base/task_runner.h"
#include "toolkit/spare/http.h"
#include "toolkit/testing/loopback_server.h"

enum class Stall { Coins, Gems };
template <>
struct EnumNames<Stall> {
  static constexpr EnumName all[] = {{"Coins", Stall::Coins}, {"Gems", Stall::Gems}};
};

namespace {

struct PriceRow {
  std::string id;
  int price = {};
  float share = {};
  bool isNew = {};
  Stall stall = {};
  // The stall is listed last but read from column 1: the index decides, not the order of the
  // entries.
  static constexpr auto columns = std::tuple(
      CSVEntry{0, &PriceRow::id}, CSVEntry{2, &PriceRow::price}, CSVEntry{3, &PriceRow::share},
      CSVEntry{4, &PriceRow::isNew}, CSVEntry{1, &PriceRow::stall});
};

TEST(CSV, SplitsAtEveryCommaAndTrimsOnlyLines) {
  // The second and third lines are blank and vanish. The blanks before c go with the trimming of
  // its line, while the one behind it stays in the cell.
  const CSV csv = CSV::Read("a,b\r\n\r\n \t\n  c , \"d,e\",\n");
  ASSERT_EQ(csv.RowCount(), 2);
  EXPECT_THAT(csv.Rows()[0], testing::ElementsAre("a", "b"));
  EXPECT_THAT(csv.Rows()[1], testing::ElementsAre("c ", " \"d", "e\"", ""));
  EXPECT_EQ(csv.ToString(), "a,b,c , \"d,e\",,");
  EXPECT_EQ(csv.GetValue<int>(5, 0), std::nullopt);
  // Row 0 exists but has only columns 0 and 1.
  EXPECT_EQ(csv.GetValue<int>(0, 2), std::nullopt);
  EXPECT_THROW(csv.GetValue<int>(0, 0), FormatError);
}

TEST(CSV, MapsRowsToRecords) {
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  // The first two rows are skipped whatever they hold, so "wood" becomes record 0. The last row is
  // short, and its missing cells get default values without a log entry.
  const auto rows = CSVParser::Parse<PriceRow>(
      "Id,Stall,Price,Share,New\n-,-,-,-,-\nwood,Gems, 12 ,0.5,TRUE\nrope,Coins,many,1.25,no\nnail,"
      "Coins,9999999999");
  ASSERT_EQ(rows.size(), 3u);
  EXPECT_EQ(rows[0].id, "wood");
  EXPECT_EQ(rows[0].stall, Stall::Gems);
  EXPECT_EQ(rows[0].price, 12);
  EXPECT_EQ(rows[0].share, 0.5f);
  EXPECT_TRUE(rows[0].isNew);
  EXPECT_EQ(rows[1].price, 0);
  EXPECT_EQ(rows[1].share, 1.25f) << "the row goes on behind a cell that cannot be read";
  EXPECT_EQ(rows[2].price, 0) << "a number that is too large is no number";
  EXPECT_THAT(errors,
              testing::ElementsAre("Failed to parse many to int", "Failed to parse no to bool",
                                   "Failed to parse 9999999999 to int"));

  EXPECT_TRUE(CSVParser::Parse<PriceRow>("a\nb").empty());
  EXPECT_THROW(CSVParser::Parse<PriceRow>("a"), FormatError);
  // Parse catches FormatError alone, so an unknown enum name ends the whole parse instead of
  // leaving a default.
  EXPECT_THROW(CSVParser::Parse<PriceRow>("a\nb\nwood,Shells"), ArgumentError);
}

TEST(CSV, AFailedDownloadIsNoTable) {
  const LoopbackServer server([](const std::string& path) -> LoopbackServer::Answer {
    if (path == "/prices.csv") return {.body = "a,b\nc"};
    // This body would parse as a table, so only the status can make the result empty.
    return {.status = 500, .body = "a,b"};
  });
  FrameClock clock;
  MainThread mainThread(clock);
  TaskRunner workers(mainThread);
  const Http http(workers);
  const auto table = CSV::ReadWebRequest(http, server.Url("/prices.csv"));
  const auto none = CSV::ReadWebRequest(http, server.Url("/lost.csv"));
  workers.WaitUntilIdle();
  ASSERT_TRUE(table.Get());
  EXPECT_EQ(table.Get()->ToString(), "a,b,c,");
  EXPECT_FALSE(none.Get());
}

}  // namespace
