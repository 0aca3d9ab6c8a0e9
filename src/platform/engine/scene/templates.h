#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "platform/engine/scene/object.h"

class Component;
class Resources;

// What one element of a template says.
class Attributes {
 public:
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  std::string_view Text(std::string_view name, std::string_view otherwise = "") const;
  float Number(std::string_view name, float otherwise = 0) const;
  Vec2 Pair(std::string_view name, Vec2 otherwise = {}) const;  // "12 40", or "12" for both
  Color GetColor(std::string_view name, Color otherwise = kWhite) const;  // "#RRGGBB", "#RRGGBBAA"
  bool Flag(std::string_view name, bool otherwise = false) const;         // "yes" or "no"

  void Set(std::string name, std::string value);
  Attributes With(const Attributes& others) const;  // others hold where both speak

 private:
  const std::string* Find(std::string_view name) const;
  std::vector<std::pair<std::string, std::string>> list_;
};

// Makes trees of scene objects from the XML files under assets/:
//
//   <EnergyBar size="232 78" skin="pill">
//     <Image id="icon" sprite="energy" at="44 39" size="84 84"/>
//   </EnergyBar>
//
// A tag names another template (of the same folder, of assets/ or of assets/Widgets/), whose root
// then takes the attributes given here; or a registered component; or "Object" for none. An
// attribute such as `skin` may add a component of its own.
// What is written inside the tag of a template takes the place of that template's <Slot/>, and what
// says slot="head" that of its <Slot name="head"/>. A slot that gets nothing keeps what it holds.
// Every element understands: id at size anchor stretch pivot scale angle opacity layer active
// interactable clips.
class Templates {
 public:
  explicit Templates(const Resources& resources);
  ~Templates();

  using Factory = std::function<std::unique_ptr<Component>(Object&)>;
  void Register(std::string tag, Factory factory);
  void RegisterAttribute(std::string attribute, Factory factory);
  template <class T>
  void Register(std::string tag) {
    Register(std::move(tag), [](Object& object) { return std::make_unique<T>(object); });
  }
  template <class T>
  void RegisterAttribute(std::string attribute) {
    RegisterAttribute(std::move(attribute),
                      [](Object& object) { return std::make_unique<T>(object); });
  }

  bool Has(std::string_view name) const;
  // `name` is the path without ".xml". Its components know of their creation when this returns.
  Object& Create(std::string_view name, Object& parent, bool isActive = true);
  template <class T>
  T& Create(std::string_view name, Object& parent, bool isActive = true) {
    Object& object = Create(name, parent, isActive);
    if (T* component = object.Get<T>()) return *component;
    ThrowMissing(name, object);
  }

 private:
  struct Node;
  const Node* Load(std::string_view name) const;
  struct Filling;
  Object& Build(const Node& node, Object& parent, const Attributes& attributes,
                const Filling* filling);
  void BuildChild(const Node& node, Object& parent, const Filling* filling);
  void FillSlot(const Node& slot, Object& parent, const Filling* filling);
  const Node* FindInner(const Node& node) const;
  [[noreturn]] static void ThrowMissing(std::string_view name, Object& object);

  const Resources& resources_;
  std::map<std::string, Factory, std::less<>> tags_;
  std::vector<std::pair<std::string, Factory>> attributes_;
  mutable std::map<std::string, std::unique_ptr<Node>, std::less<>> loaded_;
  mutable std::set<std::string, std::less<>> plainTags_;  // with their folder
};
