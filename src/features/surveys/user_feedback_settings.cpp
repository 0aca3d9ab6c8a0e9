#include "features/surveys/user_feedback_settings.h"

#include "base/log.h"

void UserFeedbackCatalogSettings::OnDeserialized() {
  std::erase_if(feedbackPopups, [](const UserFeedbackSettings& survey) {
    if (survey.url.starts_with("https://")) return false;
    LogError("Survey {} has no https page and is left out.", survey.uid);
    return true;
  });
}
