#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/fields.h"

struct RemoteVariantDatabaseEntry {
  std::string component = {};     // the view with which the template begins
  std::string templateName = {};  // as Templates knows it
  int variant = {};

  bool operator==(const RemoteVariantDatabaseEntry&) const = default;
  static constexpr auto fields =
      Fields(Field{"component", &RemoteVariantDatabaseEntry::component},
             Field{"template", &RemoteVariantDatabaseEntry::templateName},
             Field{"variant", &RemoteVariantDatabaseEntry::variant});
};

struct RemoteVariantsCollection {
  std::vector<RemoteVariantDatabaseEntry> entries = {};

  bool operator==(const RemoteVariantsCollection&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &RemoteVariantsCollection::entries});
};

// The looks of a view among which settings may choose.
struct RemoteVariantDatabase {
  static constexpr const char* kName = "RemoteVariantDatabase";
  static constexpr int DEFAULT_VARIANT = 0;

  std::vector<RemoteVariantsCollection> collections = {};

  // False: there is no such variant, the template is the default one. Throws when the view has no
  // variants at all.
  bool TryGetVariant(std::string_view component, int variantId, std::string& templateName) const;

  bool operator==(const RemoteVariantDatabase&) const = default;
  static constexpr auto fields = Fields(Field{"collections", &RemoteVariantDatabase::collections});
};
