#pragma once

#include <string>
#include <vector>

#include "platform/engine/scene/templates.h"
#include "toolkit/view/view_registration.h"

// The first `count` children of a container, made from a template where they are missing. What is
// there already is used again, and the rest is hidden.
template <class T>
std::vector<T*> ShowRows(Object& container, size_t count, std::string_view viewTemplate) {
  auto& templates = container.GetScope().Get<Templates>();
  while (container.Children().size() < count) templates.Create<T>(viewTemplate, container);
  std::vector<T*> rows;
  for (const auto& child : container.Children()) {
    const bool isShown = rows.size() < count;
    child->SetActive(isShown);
    if (isShown) rows.push_back(child->template Get<T>());
  }
  return rows;
}

// A screen that is made when it is first shown, and ends with whoever shows it.
template <class T>
class OwnScreen {
 public:
  OwnScreen(std::string viewTemplate, Object& parent)
      : template_(std::move(viewTemplate)), parent_(&parent) {}
  OwnScreen(const OwnScreen&) = delete;
  ~OwnScreen() {
    if (view_) DestroyView(view_.Get());
  }

  bool IsMade() const { return static_cast<bool>(view_); }
  T& Get() {
    if (!view_) view_ = ResourceInstantiate<T>(template_, *parent_);
    return *view_;
  }

 private:
  const std::string template_;
  const Ref<Object> parent_;
  Ref<T> view_;
};
