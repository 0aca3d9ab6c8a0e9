#pragma once

#include <functional>
#include <string>

// Popups that any part of the program may show.
class IPopupManager {
 public:
  virtual ~IPopupManager() = default;
  // One button, which closes it.
  virtual void DisplayAlert(const std::string& title, const std::string& description,
                            std::function<void()> onConfirm, const std::string& confirm,
                            int sortingOrder) = 0;
};
