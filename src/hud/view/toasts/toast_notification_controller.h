/*
 * Declares the table of toast looks and the controller that uses it. The table holds a default
 * entry and a list of entries by type, and both structs describe their members in a field list.
 * The controller remembers the last shown toast to judge the next one.
 */
#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "base/fields.h"
#include "base/ref.h"
#include "toolkit/lazy.h"
#include "ui/toast_notification_type.h"

class ILocalizationProvider;
class ISoundEffectsModel;
class IToastNotificationModel;
class ToastNotificationView;

struct ToastNotificationDatabaseEntry {
  ToastNotificationType type = {};
  std::string skin = {};  // its ground and its outline
  std::string sound = {};

  static constexpr auto fields = Fields(Field{"type", &ToastNotificationDatabaseEntry::type},
                                        Field{"skin", &ToastNotificationDatabaseEntry::skin},
                                        Field{"sound", &ToastNotificationDatabaseEntry::sound});
};

struct ToastNotificationDatabase {
  static constexpr const char* kName = "ToastNotificationDatabase";
  ToastNotificationDatabaseEntry defaultEntry = {};
  std::vector<ToastNotificationDatabaseEntry> entries = {};

  // The result points into this table, so it must not be kept beyond the table or a change of its
  // entries.
  const ToastNotificationDatabaseEntry& GetByType(ToastNotificationType type) const;

  static constexpr auto fields =
      Fields(Field{"defaultEntry", &ToastNotificationDatabase::defaultEntry},
             Field{"entries", &ToastNotificationDatabase::entries});
};

// Toasts never wait: a new one replaces the one that shows, or is dropped.
class ToastNotificationController {
 public:
  // The arguments are kept by reference and must outlive the controller.
  ToastNotificationController(const IToastNotificationModel& model,
                              const ILazy<Ref<ToastNotificationView>>& view,
                              const ToastNotificationDatabase& looks,
                              const ILocalizationProvider& texts, ISoundEffectsModel& sounds)
      : model_(model), view_(view), looks_(looks), texts_(texts), sounds_(sounds) {}

  void Initialize();

 private:
  void HandleNotificationTriggered(ToastNotificationType type, bool isInterruptible);

  const IToastNotificationModel& model_;
  const ILazy<Ref<ToastNotificationView>>& view_;
  const ToastNotificationDatabase& looks_;
  const ILocalizationProvider& texts_;
  ISoundEffectsModel& sounds_;
  ToastNotificationType previousType_ = {};
  // With these first values a toast of another type still passes, as long as the view is not
  // playing.
  bool wasInterruptible_ = false;
  Subscription toasts_;
};
