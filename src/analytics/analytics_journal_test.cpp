/*
 * Checks the file that the journal leaves behind: its lines, the limit on one busy property, and
 * its size. The delayed write is set off by the frame clock and Drain, while the calendar supplies
 * the times in the lines.
 */
#include "analytics/analytics_journal.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "base/testing/temporary_folder.h"
#include "persistence/testing/save_machine.h"

namespace {

class AnalyticsJournalTest : public testing::Test {
 protected:
  std::vector<std::string> Lines() {
    // Batches may still be with the workers; the file is complete when they are idle.
    workers.WaitUntilIdle();
    std::vector<std::string> lines;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) lines.push_back(line);
    return lines;
  }

  TemporaryFolder folder;
  std::string path = folder.Path("analytics.jsonl");
  FrameClock clock;
  MainThread mainThread{clock};
  TaskRunner workers{mainThread};
  ManualDateTimeProvider calendar;
};

}  // namespace

TEST_F(AnalyticsJournalTest, WritesALineForEachEventAndLosesNoneAtTheEnd) {
  std::optional<AnalyticsJournal> journal(std::in_place, path, mainThread, workers, calendar);
  journal->LogEvent(Sinks::Engine, "first", {});
  journal->LogEvent(Sinks::Firebase, "second", {{"value", 1.5}});
  // The write is due after a second, so nothing is there yet.
  EXPECT_THAT(Lines(), testing::IsEmpty());
  clock.Advance(1);
  mainThread.Drain();
  EXPECT_EQ(Lines().size(), 2);

  journal->SetUserProperty("total_sessions", "3");
  journal->SetAnalyticsCollectionEnabled(false);
  journal->LogEvent(Sinks::Firebase, "unwanted", {});
  // The destructor hands over the waiting line; the write that is still scheduled then finds no
  // journal and does nothing.
  journal.reset();
  clock.Advance(1);
  mainThread.Drain();
  EXPECT_THAT(
      Lines(),
      testing::ElementsAre(
          R"({"time":"2024-05-15T12:00:00Z","sink":"engine","event":"first","content":{}})",
          R"({"time":"2024-05-15T12:00:00Z","sink":"firebase","event":"second","content":{"value":1.5}})",
          R"({"time":"2024-05-15T12:00:00Z","sink":"firebase","property":"total_sessions","content":"3"})"));
}

TEST_F(AnalyticsJournalTest, NotesTheTimeOfPlayOnceAMinute) {
  AnalyticsJournal journal(path, mainThread, workers, calendar);
  // The values 1 to 121 come a second apart. Noted are 1, 61 and 121, since a gap of exactly a
  // minute is enough.
  for (int second = 1; second <= 121; ++second) {
    journal.SetUserProperty("total_ingame_time", std::to_string(second));
    calendar.Advance(TimeSpan::FromSeconds(1));
  }
  clock.Advance(1);
  mainThread.Drain();
  using testing::HasSubstr;
  EXPECT_THAT(Lines(), testing::ElementsAre(HasSubstr(R"("1"})"), HasSubstr(R"("61"})"),
                                            HasSubstr(R"("121"})")));
}

TEST_F(AnalyticsJournalTest, KeepsTenMegabytes) {
  // Each line is a little over 1 MB, so five of them fill a file: 0 to 4, 5 to 9 and 10 to 14 are
  // renamed in turn, and 15 stands alone in the new file.
  for (int i = 0; i < 16; ++i) {
    workers.WaitUntilIdle();  // a game that closes finishes its work before the next one starts
    AnalyticsJournal journal(path, mainThread, workers, calendar);
    journal.LogEvent(Sinks::Engine, std::to_string(i), {{"long", std::string(1'000'000, 'x')}});
  }
  EXPECT_THAT(Lines(), testing::ElementsAre(testing::HasSubstr(R"("event":"15")")));
  EXPECT_LE(std::filesystem::file_size(path + ".old"), 5'500'000);
}
