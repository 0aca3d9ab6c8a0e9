#pragma once

#include <string_view>

#include "platform/engine/scene/component.h"

// The component of a screen, card or cell. It names the parts it needs where it keeps them:
//
//   class EnergyBar : public View {
//    public:
//     using View::View;
//     void SetAmount(int amount);
//    private:
//     Part<Image> icon_{*this, "icon"};
//   };
class View : public Component {
 public:
  using Component::Component;

  // Ids belong to the nearest view above them. Throws when there is none of that name.
  Object& FindPart(std::string_view id) const;
  bool HasPart(std::string_view id) const;

 protected:
  [[noreturn]] void ThrowWrongPart(std::string_view id) const;

 private:
  template <class T>
  friend class Part;
};

template <class T>
class Part : public Ref<T> {
 public:
  Part(const View& view, std::string_view id) : Ref<T>(Find(view, id)) {}

 private:
  static T* Find(const View& view, std::string_view id) {
    Object& object = view.FindPart(id);
    if constexpr (std::is_same_v<T, Object>) {
      return &object;
    } else {
      if (T* component = object.Get<T>()) return component;
      view.ThrowWrongPart(id);
    }
  }
};

// Empty where the template has none of that name.
template <class T>
class OptionalPart : public Ref<T> {
 public:
  OptionalPart(const View& view, std::string_view id)
      : Ref<T>(view.HasPart(id) ? Part<T>(view, id).Get() : nullptr) {}
};
