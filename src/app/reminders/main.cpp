// Shows the reminders of a game that is closed: duskward_reminders PLAN GAME OPTIONS...
// The game starts it when it ends.
#include <cstdio>
#include <exception>

#include "platform/services/notice_keeper.h"

int main(int count, char** arguments) {
  if (count < 3) {
    std::fputs("usage: duskward_reminders PLAN GAME OPTIONS...\n", stderr);
    return 2;
  }
  try {
    NoticeKeeper::Run({arguments[1], {arguments + 2, arguments + count}});
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "duskward_reminders: %s\n", error.what());
    return 1;
  }
}
