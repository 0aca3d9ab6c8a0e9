/*
 * Declares the controller that answers a source reward with a popup; it acts only through the
 * subscription made in its constructor.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
class IBoardItemSettingsProvider;
class ILocalizationProvider;
class SourceRewardModel;
class SourceRewardUIView;
struct SourceRewardSettings;

// Shows a new generator at once, without waiting for a turn in the queue.
class SourceRewardController {
 public:
  SourceRewardController(const ILazy<Ref<SourceRewardUIView>>& view, const SourceRewardModel& model,
                         const IBoardItemSettingsProvider& catalog,
                         const BoardItemDatabase& pictures, const ILocalizationProvider& texts);

 private:
  // Throws when the source is not in the catalog.
  void Show(const SourceRewardSettings& source);

  // This and the references below are borrowed and have to outlive the controller.
  const ILazy<Ref<SourceRewardUIView>>& view_;
  const IBoardItemSettingsProvider& catalog_;
  const BoardItemDatabase& pictures_;
  const ILocalizationProvider& texts_;
  Subscriptions subscriptions_;
};
