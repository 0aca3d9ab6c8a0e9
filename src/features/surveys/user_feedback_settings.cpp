/*
 * Filters the catalog in place after it is read: a survey that fails IsWebPage is logged and
 * dropped, and the rest keep their order.
 */
#include "features/surveys/user_feedback_settings.h"

#include "base/log.h"
#include "toolkit/web_text.h"

void UserFeedbackCatalogSettings::OnDeserialized() {
  std::erase_if(feedbackPopups, [](const UserFeedbackSettings& survey) {
    if (IsWebPage(survey.url)) return false;
    LogError("Survey {} has no page and is left out.", survey.uid);
    return true;
  });
}
