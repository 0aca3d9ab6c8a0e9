#pragma once

#include <string_view>

#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/view.h"

struct CellEffectKind;

// One decoration of a cell. Its template may have a picture "icon", a picture "fill" and clips.
class CellEffectView : public View {
 public:
  using View::View;

  void Setup(const CellEffectKind& kind);

  void Show();  // one that loops joins in where all others of its kind are
  void Hide();
  bool IsShown() const { return GetObject().IsActive(); }

  Ending Play(std::string_view clip);        // shows it, and stays in the clip's last pose
  void PlayAndHide(std::string_view clip);   // a flash
  void PlayThenLoop(std::string_view clip);  // an entrance

  void SetIcon(std::string_view sprite);
  void SetFill(float fraction);
  float Fill() const;

 private:
  static Routine HideAfter(Ref<CellEffectView> self, Ending clip);
  static Routine LoopAfter(Ref<CellEffectView> self, Ending clip);
  void Loop();

  std::string_view loop_;
  RunHandle sequel_;  // of the clip under way
};
