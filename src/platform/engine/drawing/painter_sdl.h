#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

#include "platform/engine/drawing/painter.h"

class SdlWindow;

struct PainterSettings {
  // Null: nobody sees the frames; they are drawn into a picture of `hiddenSize`, without a display.
  SdlWindow* window = nullptr;
  Vec2Int hiddenSize = {1080, 1920};
  bool software = false;  // don't even ask for a graphics card
  bool anyCard = false;   // also one that the processor computes, which is slow: for tests
  // Folders with sprites.txt and its atlases, Pictures/ and Styles/, asked in this order.
  std::vector<std::string> assetFolders;
  // Bytes of decoded files. The town and the board fit in together: a change between them is quick.
  std::size_t pictureMemory = 43u << 20;
};

// With a graphics card, SaveScreenshot works only between BeginFrame and EndFrame.
std::unique_ptr<Painter> CreatePainter(const PainterSettings& settings);

// What a wide window shows beside the screen instead of the backdrop: a picture that stands at this
// place of the screen goes on there, mirrored at its edges.
struct ScreenSides {
  std::string sprite;
  Rect place;
  Color tint;
};
void SetSides(Painter& painter, ScreenSides sides);
