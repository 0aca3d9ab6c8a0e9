/*
 * Finds the template for a view's variant. A collection is recognised by its first entry alone,
 * and one that holds neither the wanted variant nor the default leaves the search to the next
 * collection.
 */
#include "config/spare/remote_variant_database.h"

#include "base/error.h"

bool RemoteVariantDatabase::TryGetVariant(std::string_view component, int variantId,
                                          std::string& templateName) const {
  for (const RemoteVariantsCollection& collection : collections) {
    if (collection.entries.empty() || collection.entries.front().component != component) continue;
    // For variantId 0 the first pass finds the default, so the answer is true.
    for (const int variant : {variantId, DEFAULT_VARIANT}) {
      for (const RemoteVariantDatabaseEntry& entry : collection.entries) {
        if (entry.variant != variant || entry.component != component) continue;
        templateName = entry.templateName;
        return variant == variantId;
      }
    }
  }
  throw ArgumentError("there are no variants of " + std::string(component));
}
