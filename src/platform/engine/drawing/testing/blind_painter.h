/*
 * A painter for code that needs one while nobody looks at the picture: drawing calls do nothing,
 * sprites and skins come back null, and a window pixel is taken as the same place on the screen.
 */
#pragma once

#include "platform/engine/drawing/painter.h"

// Draws nothing. Who derives from it notes what he wants to know.
class BlindPainter : public Painter {
 public:
  std::shared_ptr<const Picture> Sprite(std::string_view) override { return nullptr; }
  std::shared_ptr<const Picture> Skin(std::string_view, Vec2) override { return nullptr; }
  void BeginFrame(Color) override {}
  void Draw(const Picture&, const Pose&, Vec2, const DrawStyle&) override {}
  void Draw(const SetText&, const Pose&, int, const DrawStyle&) override {}
  void Fill(const Rect&, const Pose&, Color) override {}
  void Dim(Color, const std::vector<Rect>&, float) override {}
  void PushClip(const Rect&) override {}
  void PopClip() override {}
  void EndFrame() override {}
  Vec2 ToScreen(Vec2 windowPixel) const override { return windowPixel; }
  // False, since there is no picture to write.
  bool SaveScreenshot(const std::string&) override { return false; }
};
