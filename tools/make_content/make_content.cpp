// Turns the tables of assets/Content/ into settings and texts: make_content ASSETS MADE
#include <cstdio>
#include <exception>

#include "workshop.h"

// Each maker has a file of its own, and a line in both lists.
void MakeAlmanac(const Workshop& workshop);
void MakeBoardSettings(const Workshop& workshop);
void MakeCalendar(const Workshop& workshop);
void MakeEventBoards(const Workshop& workshop);
void MakeItemCatalogs(const Workshop& workshop);
void MakeItemKindSettings(const Workshop& workshop);
void MakeKiteDay(const Workshop& workshop);
void MakeLessonActs(const Workshop& workshop);
void MakeQuestActs(const Workshop& workshop);
void MakeOrderPrices(const Workshop& workshop);
void MakeProducts(const Workshop& workshop);
void MakeQuests(const Workshop& workshop);
void MakeWeekends(const Workshop& workshop);
void MakeSales(const Workshop& workshop);

// The makers get nothing but the workshop, and none hands a result to another here. An exception
// from one of them ends the run, so the makers after it do not start, while files written before
// it are not taken back here.
static void MakeAll([[maybe_unused]] const Workshop& workshop) {
  // In any order.
  MakeAlmanac(workshop);
  MakeBoardSettings(workshop);
  MakeCalendar(workshop);
  MakeEventBoards(workshop);
  MakeItemCatalogs(workshop);
  MakeItemKindSettings(workshop);
  MakeKiteDay(workshop);
  MakeLessonActs(workshop);
  MakeQuestActs(workshop);
  MakeOrderPrices(workshop);
  MakeProducts(workshop);
  MakeQuests(workshop);
  MakeWeekends(workshop);
  MakeSales(workshop);
}

int main(int count, char** arguments) {
  // The program's own name counts as an argument, so two folders make three. The exit code is 2
  // for a wrong call and 1 for a failed run.
  if (count != 3) {
    std::fprintf(stderr, "usage: make_content ASSETS MADE\n");
    return 2;
  }
  try {
    // The workshop is made inside the try, so a failure to set it up is reported like one of a
    // maker.
    MakeAll(Workshop(arguments[1], arguments[2]));
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "make_content: %s\n", error.what());
    return 1;
  }
}
