/*
 * Claims a press only where the text has a link, and on the click looks the link up again at the
 * click's own point before opening it.
 */
#include "toolkit/view/hyperlink_listener.h"

#include "platform/engine/shell/device.h"
#include "platform/engine/text/text.h"

std::string HyperlinkListener::LinkAt(Vec2 point) const {
  const Text* text = GetObject().Get<Text>();
  return text ? text->LinkAt(point) : "";
}

bool HyperlinkListener::OnPress(const Touch& touch) { return !LinkAt(touch.at).empty(); }

void HyperlinkListener::OnClick(const Touch& touch) {
  const std::string link = LinkAt(touch.at);
  if (!link.empty()) Service<Device>().OpenUrl(link);
}
