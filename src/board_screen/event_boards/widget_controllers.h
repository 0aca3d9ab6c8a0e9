/*
 * Declares four independent binders between an event's models and widgets. They keep no model or
 * view as a field; both live in the handlers that Initialize subscribes. Replacing the
 * subscriptions therefore replaces the whole binding.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"

class AlternativeSourceManagerModel;
class BoardItemDatabase;
class BoardVisualsProvider;
class IAlternativeSourceView;
class IProgressLineView;
class IResourceView;
class ITradingView;
class LiveOpsBoardScrollingManagerModel;
class ResourceManagerModel;
class TradingManagerModel;

// Each binds the model of the board that has just been loaded to a widget, and lets go of the ones
// before. Without either, it shows nothing.

class AlternativeSourceManagerController {
 public:
  explicit AlternativeSourceManagerController(const AlternativeSourceManagerModel& sources)
      : sources_(sources) {}

  // Call again after a change of the active source, as the binding stays with the one found here.
  void Initialize(Ref<IAlternativeSourceView> view);

 private:
  const AlternativeSourceManagerModel& sources_;
  Subscriptions subscriptions_;
};

// Shows the charges of a resource, with an icon that comes from the board's visuals and not from
// the resource model.
class ResourceManagerController {
 public:
  ResourceManagerController(const ResourceManagerModel& resources,
                            const BoardVisualsProvider& visuals)
      : resources_(resources), visuals_(visuals) {}

  void Initialize(Ref<IResourceView> view);

 private:
  const ResourceManagerModel& resources_;
  const BoardVisualsProvider& visuals_;
  Subscriptions subscriptions_;
};

// Shows a depth that grows as the board scrolls. It is the one of the four that takes no clicks.
class ProgressLineManagerController {
 public:
  ProgressLineManagerController(const LiveOpsBoardScrollingManagerModel& scrolling,
                                const BoardVisualsProvider& visuals)
      : scrolling_(scrolling), visuals_(visuals) {}

  // Needs the board's visuals to be current already, since the row count is read here and kept.
  void Initialize(Ref<IProgressLineView> view);

 private:
  const LiveOpsBoardScrollingManagerModel& scrolling_;
  const BoardVisualsProvider& visuals_;
  Subscriptions subscriptions_;
};

// Shows whether the trading slot is empty, with the picture of the item that it takes.
class TradingManagerController {
 public:
  TradingManagerController(const TradingManagerModel& trading, const BoardItemDatabase& pictures)
      : trading_(trading), pictures_(pictures) {}

  void Initialize(Ref<ITradingView> view);

 private:
  const TradingManagerModel& trading_;
  const BoardItemDatabase& pictures_;
  Subscriptions subscriptions_;
};
