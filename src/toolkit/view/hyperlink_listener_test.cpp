/*
 * Taps both halves of a line of text that lies on a popup with a button. A fake text setter makes
 * the left half a link, and a fake device notes each address it is asked to open. A tap on the
 * link must reach the listener alone, one beside it must fall through to the popup's button.
 */
#include "toolkit/view/hyperlink_listener.h"

#include <gmock/gmock.h>

#include "platform/engine/engine.h"
#include "platform/engine/input/button.h"
#include "platform/engine/shell/device.h"
#include "platform/engine/text/text.h"
#include "platform/engine/text/text_setter.h"

namespace {

// Its left half is a link.
class LinkedText : public SetText,
                   public TextSetter,
                   public std::enable_shared_from_this<LinkedText> {
 public:
  Vec2 Size() const override { return {200, 40}; }
  int LineCount() const override { return 1; }
  int GlyphCount() const override { return 1; }
  std::string LinkAt(Vec2 point) const override {
    return point.x < 100 ? "https://game.example/terms" : "";
  }
  const std::vector<InlineSprite>& Sprites() const override { return sprites_; }

  // Gives out this same object for every text, so it must be owned by a shared_ptr:
  // shared_from_this throws otherwise.
  std::shared_ptr<const SetText> Set(std::string_view, const TextStyle&, float) override {
    return shared_from_this();
  }
  const TextStyle& Style(std::string_view) const override { return style_; }
  void SetFallbackFonts(std::vector<std::string>) override {}
  void SetLanguageFont(std::string) override {}

 private:
  std::vector<InlineSprite> sprites_;
  TextStyle style_;
};

TEST(HyperlinkListener, OpensTheLinkUnderTheFingerAndLeavesTheRestToOthers) {
  std::vector<std::string> opened;
  Device device({.openUrl = [&](const std::string& url) {
    opened.push_back(url);
    return true;
  }});
  Engine engine({});
  const auto texts = std::make_shared<LinkedText>();
  engine.stage.texts = texts.get();
  engine.scope.AddExisting(device);

  Object& popup = engine.stage.Root().AddChild("popup");
  popup.at = {500, 500};
  popup.size = {400, 400};
  int clicks = 0;
  const auto clicked = popup.Add<Button>().OnClick.Subscribe([&] { ++clicks; });
  Object& line = popup.AddChild("line");
  line.at = {200, 200};
  line.size = {200, 40};
  line.Add<Text>().SetText("linked");
  line.Add<HyperlinkListener>();

  const auto tap = [&](Vec2 at) {
    engine.input.Press(0, at);
    engine.Frame();
    engine.input.Release(0, at);
    engine.Frame();
    engine.Frame();
  };
  // The line is centred at 500 and 200 wide, so it starts at 400: this tap is 50 into the text,
  // within the link, and the one at 550 is 150 in, past it.
  tap({450, 500});
  EXPECT_THAT(opened, testing::ElementsAre("https://game.example/terms"));
  EXPECT_EQ(clicks, 0);
  tap({550, 500});
  EXPECT_EQ(opened.size(), 1u);
  EXPECT_EQ(clicks, 1);
}

}  // namespace
