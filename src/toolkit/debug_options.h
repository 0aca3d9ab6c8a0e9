#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/json.h"
#include "toolkit/range.h"

// One line of the debug panel: a value, or a button.
struct DebugOption {
  std::string name;
  std::string category;
  std::string label;                   // shown instead of the name
  int order = 0;                       // within its category, lower first
  std::optional<Range<double>> range;  // of a number

  std::function<void()> press;  // of a button, which has none of the following

  const TypeDescription* type = nullptr;
  std::function<std::string()> read;              // values come and go as JSON
  std::function<void(const std::string&)> write;  // none: the value is only shown

  const std::string& Label() const { return label.empty() ? name : label; }
  // Stays within the range. Throws JsonError, and changes nothing, when this is no such value.
  void Set(const std::string& json) const;
};

// What one part of the game offers to the debug panel:
//   DebugOptions options("Gameplay");
//   options.AddFields(cheats);                  // each field of a record, which must live longer
//   options["speed"].range = {0.1, 100};
//   options.AddValue<int>("Energy", [this] { return Current(); }, [this](int to) { Set(to); });
//   options.AddButton("LevelUp", [this] { LevelUp(); }).order = 11;
//   shown_ = debugPanel.Add(std::move(options));
class DebugOptions {
 public:
  explicit DebugOptions(std::string category) : category_(std::move(category)) {}

  template <HasFields T>
  void AddFields(T& record) {
    AddFields(RecordDescriptionOf<T>(), &record);
  }

  // What is returned is to be completed at once: the next line may move it.
  template <class T>
  DebugOption& AddValue(std::string name, std::function<T()> get,
                        std::function<void(T)> set = nullptr) {
    DebugOption& option = Add(std::move(name));
    option.type = &DescriptionOf<T>();
    option.read = [get = std::move(get)] { return ToJson(get()); };
    if (set) {
      option.write = [set = std::move(set)](const std::string& json) { set(FromJson<T>(json)); };
    }
    return option;
  }
  DebugOption& AddButton(std::string name, std::function<void()> press);

  DebugOption& operator[](std::string_view name);  // throws when there is none
  const std::vector<DebugOption>& All() const { return options_; }

 private:
  DebugOption& Add(std::string name);
  void AddFields(const RecordDescription& description, void* record);

  std::string category_;
  std::vector<DebugOption> options_;
};

enum class DebugPlace { First, Last };

// Where all parts of the game offer their options to the debug panel.
class IDebugOptionRegistry {
 public:
  // The panel has them for as long as somebody keeps this.
  using Hold = std::shared_ptr<const DebugOptions>;

  virtual ~IDebugOptionRegistry() = default;
  [[nodiscard]] virtual Hold Add(DebugOptions options, DebugPlace place = DebugPlace::Last) = 0;
};
