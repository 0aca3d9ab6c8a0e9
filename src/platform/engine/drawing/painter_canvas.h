#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "base/geometry.h"

class Texture;
struct SDL_Renderer;
struct SDL_Texture;

// One thing that is drawn: a part of a texture, or an area of one colour.
struct Stroke {
  SDL_Texture* texture = nullptr;  // null: an area
  std::array<int, 4> source = {};  // x, y, width, height in pixels of the texture
  Rect area = {};                  // in pixels of the target
  Vec2 pivot = {};                 // within the area
  double angle = 0;
  std::uint8_t color[4] = {255, 255, 255, 255};  // of the area; tint and opacity of a texture
  std::uint8_t flip = 0;                         // SDL_RendererFlip
  std::uint8_t blend = 1;                        // SDL_BlendMode: blends
  std::array<int, 4> clip = {};                  // without a width: all of the target

  bool operator==(const Stroke&) const = default;
};

void PutStroke(SDL_Renderer* renderer, const Stroke& stroke);

// The frame on its way to the screen. Most of a screen stands still, and what stands still lies
// mostly behind what moves: the strokes with which one frame after the other begins are painted
// into a picture of their own, the ground, which takes their place until one of them changes.
// Nobody has to say what stands still, and what is seen is the same.
class Canvas {
 public:
  void Begin(SDL_Renderer* renderer, Vec2Int size, Color backdrop);
  void Draw(const Stroke& stroke, const std::shared_ptr<Texture>& texture);
  void Settle();  // all that was drawn is on the screen: for who draws there without strokes
  void End();

  std::vector<Stroke> Strokes() const;  // of the last frame

 private:
  enum class State {
    Idle,      // between frames
    Matching,  // so far the frame is as the ground, and nothing is drawn
    Painting,  // strokes go into a new ground
    Drawing    // strokes go to the screen
  };
  struct GroundStroke {
    Stroke stroke;
    std::shared_ptr<Texture> texture;  // kept alive: another one could take its address
  };

  void Clear();
  bool BeginGround();
  void ShowGround();
  void LeaveGround();
  void Compare(const Stroke& stroke);
  void PlanGround();
  void Forget();

  SDL_Renderer* renderer_ = nullptr;
  State state_ = State::Idle;
  Vec2Int size_;
  Color backdrop_;

  SDL_Texture* picture_ = nullptr;    // of the ground
  std::vector<GroundStroke> ground_;  // empty: there is none
  std::size_t matched_ = 0;           // strokes of this frame that are as those of the ground
  std::size_t planned_ = 0;           // strokes of the ground to be painted next; 0: none

  // What follows the ground, in this frame and in the last one.
  std::vector<Stroke> now_;
  std::vector<Stroke> last_;
  std::size_t same_ = 0;    // with how many equal strokes these begin
  std::size_t steady_ = 0;  // the fewest in so many frames
  int frames_ = 0;
};
