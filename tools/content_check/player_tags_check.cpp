#include <string>

#include "checks.h"
#include "value_at.h"

namespace json = boost::json;

// A tag's time runs only while it is active: if what counts for it is forgotten sooner, the tag
// stands still and never ends.
void CheckPlayerTags(Content& content) {
  const json::value settings = content.Settings("user-categorization-settings");
  for (const json::value& tag : ValueAt<json::array>(settings, "/userCategorization")) {
    const auto counted = ValueAt<long>(tag, "/turnOnSettings/trigger/counterExpirationTime");
    const auto lasts = ValueAt<long>(tag, "/turnOffSettings/expireDate");
    if (ValueAt<json::object>(tag, "/turnOnSettings").empty() || lasts < 0 || counted > lasts) {
      continue;
    }
    content.Report("Settings/Remote/user-categorization-settings.json",
                   "tag " + std::to_string(ValueAt<int>(tag, "/tagUid")) +
                       " would never end: counterExpirationTime is not above expireDate");
  }
}
