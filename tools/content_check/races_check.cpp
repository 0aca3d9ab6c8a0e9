// Races of live events: every rival moves, and has a face and a name of his own.
#include "checks.h"
#include "live_balances.h"
#include "rewards.h"

namespace json = boost::json;

namespace {

constexpr char kFaces[] = "Databases/LiveOpsAvatarDatabase.json";

// Holds what all races share, the items of the board and the number of faces, so one object should
// serve all the files.
class RacesCheck {
 public:
  explicit RacesCheck(Content& content) : content_(content), items_(IdsOfMainBoard(content)) {}

  void Check(const std::string& file, const json::value& progression) {
    // A round can be a race itself or hold further rounds, so it goes through the same check under
    // the same file name.
    for (const json::value& round : List(Member(progression, "roundsSettings"))) Check(file, round);
    if (TextIn(progression, "type") != "ClashCompetition") return;
    // Has to come before the comparison below, which would otherwise see 0 faces.
    CheckFaces();
    const json::array rivals = List(Member(progression, "competitors"));
    if (rivals.size() > faces_) content_.Report(file, "it has more rivals than there are faces");
    for (const json::value& rival : rivals) {
      // A rival needs both rates above 0; either one at 0 leaves him where he is.
      const bool moves =
          Number(Member(rival, "progressionRate")) > 0 && Number(Member(rival, "updateRate")) > 0;
      if (!moves) content_.Report(file, "a rival stands still: " + json::serialize(rival));
    }
    for (const json::value& place : List(Member(progression, "podiumRewards"))) {
      NeedPayable(content_, file, List(Member(place, "rewards")), items_);
    }
  }

 private:
  void CheckFaces() {
    // The exchange sets the flag and returns its old value, so the faces are counted at the first
    // race only. Counting again would turn 5 faces into 10 and hide a shortage.
    if (std::exchange(hasCheckedFaces_, true)) return;
    for (const json::value& face : List(Member(content_.Json(kFaces), "entries"))) {
      ++faces_;
      content_.Need(kFaces, "sprite", TextIn(face, "avatarIcon"));
    }
  }

  Content& content_;
  const std::set<int> items_;
  size_t faces_ = 0;
  bool hasCheckedFaces_ = false;
};

}  // namespace

void CheckRaces(Content& content) {
  RacesCheck check(content);
  for (const auto& [file, balance] : LiveBalances(content)) {
    check.Check(file, Member(balance, "progressionSettings"));
  }
}
