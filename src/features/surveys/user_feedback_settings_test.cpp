#include "features/surveys/user_feedback_settings.h"

#include <gmock/gmock.h>

#include "base/json.h"

TEST(SurveySettings, KnowBothNamesOfTheNumberAndLeaveOutUnsafePages) {
  const auto settings = FromJson<UserFeedbackCatalogSettings>(R"({"feedbackPopups": [
      {"id": 3, "url": "https://answers.test"}, {"uid": 7, "url": "https://answers.test"},
      {"id": 9, "url": "http://answers.test"}]})");
  std::vector<int> uids;
  for (const UserFeedbackSettings& survey : settings.feedbackPopups) uids.push_back(survey.uid);
  EXPECT_THAT(uids, testing::ElementsAre(3, 7));
}
