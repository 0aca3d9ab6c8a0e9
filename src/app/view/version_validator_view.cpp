#include "app/view/version_validator_view.h"

#include "analytics/analytics.h"
#include "analytics/system_events.h"
#include "options/game_global_settings.h"
#include "platform/engine/shell/device.h"
#include "toolkit/web_text.h"

void VersionValidatorView::OnCreated() {
  Listen(updateButton_->OnClick.Subscribe([this] { OpenUpdateURL(); }));
}

void VersionValidatorView::OpenUpdateURL() {
  const std::string game = EscapeURL(GameGlobalSettings::AppBundleInfoSettings::APP_BUNDLE);
  Service<Device>().OpenUrl("https://duskward.example/store?id=" + game);
  SystemEvents::ForceUpdatePopupClick(Service<IAnalyticsManager>());
}
