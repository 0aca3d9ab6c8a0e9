#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>

#include <thread>

#include "app/map_persistence_manager_model.h"
#include "app/testing/test_game.h"

namespace {

// Plays in a process of its own and kills it so long after the game has begun to do something.
void KillDuring(TestGame& game, const std::function<void(std::function<void()>)>& play,
                int milliseconds) {
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  const pid_t process = fork();
  if (process == 0) {
    play([&] {
      if (write(ends[1], "!", 1) != 1) _exit(1);
    });
    while (true) game.journey.Frames();
  }
  char begun = 0;
  EXPECT_EQ(read(ends[0], &begun, 1), 1);
  std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
  close(ends[0]);
  close(ends[1]);
}

}  // namespace

TEST(KilledGame, FindsItsSave) {
  TestGame game;
  using Begun = std::function<void()>;
  const std::function<void(Begun)> plays[] = {
      [&](const Begun& begun) {
        begun();
        game.Start();
      },
      [&](const Begun& begun) {
        game.Start();
        game.Session().Reload();
        begun();
      },
      [&](const Begun& begun) {
        game.Start();
        game.journey.GetShell().SetPaused(true);
        begun();
      },
      [&](const Begun& begun) {  // saves in each frame, on a thread of its own as the program does
        game.Start();
        game.journey.WaitForWorkers();
        game.Engine().mainThread.doesWorkersJobs = false;
        begun();
        while (true) {
          game.Get<MapPersistenceManagerModel>().ScheduleSave();
          game.journey.Frames();
        }
      },
  };
  int saves = 0;  // each differs from the one before
  for (const auto& play : plays) {
    for (const int milliseconds : {1, 7}) {
      game.Start();
      game.Karma() = ++saves;
      game.Close();
      KillDuring(game, play, milliseconds);
      game.Start();
      EXPECT_EQ(game.Karma(), saves);
      game.Close();
    }
  }
}
