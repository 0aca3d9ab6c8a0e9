#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "platform/engine/scene/component.h"

class Resources;

// The drawing order of all canvases stands in one table: the names of the layers from back to
// front. Moving a name there re-layers the whole game.
template <class T>
struct BaseCanvasSortingOrderEntry {
  T id = {};
  int sortingOrder = {};
};

// The stored form of the table.
std::vector<int> ReadCanvasOrder(const Resources& resources);  // throws when it is not there
std::vector<int> ParseCanvasOrder(std::string_view text);
std::string WriteCanvasOrder(const std::vector<int>& serializedEntries);
void LogMissingCanvas(const std::string& name);

template <class T, class TEntry = BaseCanvasSortingOrderEntry<T>>
class BaseCanvasSortingOrderSettings {
 public:
  explicit BaseCanvasSortingOrderSettings(const Resources& resources) : resources_(resources) {}
  virtual ~BaseCanvasSortingOrderSettings() = default;

  std::vector<TEntry> Entries;
  Event<> OnChange;

  void RaiseOnChange() { OnChange.Raise(); }

  int GetSortingOrder(T canvasId) {
    if (Entries.empty()) Read(ReadCanvasOrder(resources_));  // again, while there is none
    const auto entry = std::ranges::find(Entries, canvasId, &TEntry::id);
    if (entry != Entries.end()) return entry->sortingOrder;
    LogMissingCanvas(NameOf(canvasId));
    return 0;
  }

  // The place in the list is the order.
  void Read(const std::vector<int>& serializedEntries) {
    Entries.clear();
    for (const int id : serializedEntries) {
      TEntry entry;
      entry.id = static_cast<T>(id);
      entry.sortingOrder = static_cast<int>(Entries.size());
      Entries.push_back(entry);
    }
  }
  void Read(std::string_view text) { Read(ParseCanvasOrder(text)); }

  // Gaps and equal orders are gone when it is read again; a layer keeps its lowest place.
  std::string Write() const {
    std::vector<TEntry> sorted = Entries;
    std::ranges::stable_sort(sorted, {}, &TEntry::sortingOrder);
    std::vector<int> ids;
    for (const TEntry& entry : sorted) {
      const int id = static_cast<int>(entry.id);
      if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    }
    return WriteCanvasOrder(ids);
  }

 protected:
  virtual std::string NameOf(T canvasId) const = 0;

 private:
  const Resources& resources_;
};

inline constexpr int kLayersPerCanvas = 100;  // so that a screen can lift its own pieces

// Keeps its object, with all that is below, in the layer of its canvas.
template <class T, class TSettings>
class BaseCanvasSortingOrder : public Component {
 public:
  using Component::Component;

  T CanvasId() const { return canvasId_; }
  void SetCanvasId(T canvasId, int lift = 0) {
    canvasId_ = canvasId;
    lift_ = lift;
    UpdateSortingOrder();
  }

  void OnCreated() override {
    Listen(Service<TSettings>().OnChange.Subscribe([this] { UpdateSortingOrder(); }));
    UpdateSortingOrder();
  }

 private:
  void UpdateSortingOrder() {
    GetObject().SetLayer(Service<TSettings>().GetSortingOrder(canvasId_) * kLayersPerCanvas +
                         lift_);
  }

  T canvasId_ = {};
  int lift_ = 0;
};
