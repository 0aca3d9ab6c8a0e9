#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "platform/engine/scene/pose.h"

class SetText;

// Something that can be drawn: a sprite, a painted panel. Size in screen pixels.
class Picture {
 public:
  virtual ~Picture() = default;
  virtual Vec2 Size() const = 0;
};

// A picture that the game draws itself, as often as it likes.
class DrawnPicture {
 public:
  virtual ~DrawnPicture() = default;
  virtual std::shared_ptr<const Picture> Shown() const = 0;  // always what was drawn last
};

struct DrawStyle {
  float opacity = 1;
  Color tint = kWhite;
  float flash = 0;           // 0 to 1: light added over the picture
  Rect part = {0, 0, 1, 1};  // the fraction of the picture that is drawn (fill bars)
  bool mirrored = false;
  float border = 0;  // above 0: nine-patch, the border keeps its size
};

// Draws one frame. Places are in pixels of the 1080 x 1920 screen; the painter scales them to the
// window and centres them. A taller window shows a little of what lies above and below the screen.
// A game without a window has no painter.
class Painter {
 public:
  virtual ~Painter() = default;

  // Pictures live as long as somebody keeps them. Null when there is none of that name: logged
  // once.
  virtual std::shared_ptr<const Picture> Sprite(std::string_view name) = 0;
  // A panel or button painted from its short description in assets/Styles/skins.xml.
  virtual std::shared_ptr<const Picture> Skin(std::string_view name, Vec2 size) = 0;

  // The backdrop is also seen beside the screen, where nothing else is drawn.
  virtual void BeginFrame(Color backdrop) = 0;
  // `size` is the drawn size before the pose's scale; the picture's top left corner is at the
  // pose's origin.
  virtual void Draw(const Picture& picture, const Pose& pose, Vec2 size,
                    const DrawStyle& style) = 0;
  // Shows the first `glyphs` visible glyphs; -1 all.
  virtual void Draw(const SetText& text, const Pose& pose, int glyphs, const DrawStyle& style) = 0;
  virtual void Fill(const Rect& area, const Pose& pose, Color color) = 0;
  // Darkens the whole screen but for the holes.
  virtual void Dim(Color color, const std::vector<Rect>& holes, float holeRadius) = 0;

  virtual void PushClip(const Rect& area) = 0;  // screen pixels; clips nest
  virtual void PopClip() = 0;

  virtual void EndFrame() = 0;  // shows it

  // What is drawn between these two goes into the picture: the part of the scene that begins at
  // {0, 0}, a pixel for a pixel. One at a time, also within a frame. Null: there is no room for it.
  virtual std::unique_ptr<DrawnPicture> NewPicture(Vec2Int size) { return nullptr; }
  virtual void BeginPicture(DrawnPicture& picture, Color ground) {}
  virtual void EndPicture() {}

  virtual Vec2 ToScreen(Vec2 windowPixel) const = 0;  // from the window to the 1080 x 1920 screen
  virtual float SeenBeyond() const { return 0; }  // pixels above the screen, and as many below it
  virtual bool SaveScreenshot(const std::string& path) = 0;
};
