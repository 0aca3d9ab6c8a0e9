/*
 * Reads three surveys from JSON, numbered by "id", by "uid" and one with a file address, and
 * expects only the first two to remain, in their order.
 */
#include "features/surveys/user_feedback_settings.h"

#include <gmock/gmock.h>

#include "base/json.h"

TEST(SurveySettings, KnowBothNamesOfTheNumberAndLeaveOutWhatIsNoPage) {
  const auto settings = FromJson<UserFeedbackCatalogSettings>(R"({"feedbackPopups": [
      {"id": 3, "url": "https://answers.test"}, {"uid": 7, "url": "http://answers.test"},
      {"id": 9, "url": "file:///etc/passwd"}]})");
  std::vector<int> uids;
  for (const UserFeedbackSettings& survey : settings.feedbackPopups) uids.push_back(survey.uid);
  EXPECT_THAT(uids, testing::ElementsAre(3, 7));
}
