#pragma once

#include <functional>
#include <string>

// Popups that any part of the program may show, whether a game is running or not.
class IPopupManager {
 public:
  using Action = std::function<void()>;

  virtual ~IPopupManager() = default;

  virtual void DisplayDialog(const std::string& title, const std::string& body, int sortingOrder,
                             Action onClose) = 0;
  // One button, which closes it; the back key does not.
  virtual void DisplayAlert(const std::string& title, const std::string& body, Action onConfirm,
                            const std::string& confirmText, int sortingOrder) = 0;
  // Closed by the back key or a tap beside it, it calls neither.
  virtual void DisplayConfirmation(const std::string& title, const std::string& body,
                                   Action onCancel, Action onConfirm, const std::string& cancelText,
                                   const std::string& confirmText, int sortingOrder) = 0;
};
