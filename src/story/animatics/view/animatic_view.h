#pragma once

#include <string>
#include <vector>

#include "base/fields.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/timeline.h"
#include "platform/engine/scene/view.h"
#include "story/dialogs/dialog_settings.h"

struct AnimaticTimelineAssetDatabaseEntry {
  int animaticId = {};
  std::string animaticTimelineAsset = {};

  static constexpr auto fields = Fields(
      Field{"animaticId", &AnimaticTimelineAssetDatabaseEntry::animaticId},
      Field{"animaticTimelineAsset", &AnimaticTimelineAssetDatabaseEntry::animaticTimelineAsset});
};

struct AnimaticTimelineAssetDatabase {
  static constexpr const char* kName = "AnimaticTimelineAssetDatabase";
  std::vector<AnimaticTimelineAssetDatabaseEntry> entries = {};

  const std::string* TryGet(int id) const;  // its timeline; null: it has none

  static constexpr auto fields = Fields(Field{"entries", &AnimaticTimelineAssetDatabase::entries});
};

// The screen of picture stories. In their timelines each picture is a <Frame from="0" to="4"/> and
// each caption an <Active of="dialogs" …/>. A caption's text has the name of its style as its id.
class AnimaticView : public View {
 public:
  using View::View;

  bool PlayAnimatic(std::string_view timeline);  // false: it has no frames, and nothing plays
  bool SkipToNextFrame();                        // false: this is the last one
  void Stop() { director_->Stop(); }
  void SetPaused(bool isPaused) { isPaused ? director_->Pause() : director_->Resume(); }
  void Hide() { GetObject().SetActive(false); }
  double Length() const { return director_->Length(); }

  int CaptionsBegun() const;
  void ClearDialogTexts();
  void SetDialogTextByStyle(AnimaticTextStyle style, std::string_view text);

  Event<> OnCaptionDue;   // at least once for each
  Event<> OnAnimaticEnd;  // the timeline has stopped; not when the screen goes with its map
  const Event<>& OnNextButtonClick() const { return next_->OnClick; }
  const Event<>& OnSkipButtonClick() const { return skip_->OnClick; }

  void OnCreated() override;

 private:
  Part<TimelinePlayer> director_{*this, "director"};
  Part<Object> dialogs_{*this, "dialogs"};
  Part<Button> next_{*this, "nextPicture"};
  Part<Button> skip_{*this, "skip"};
  const Timeline* timeline_ = nullptr;
};
