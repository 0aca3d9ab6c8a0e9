/*
 * Finds the look of a bundle in three steps: by the id in its settings, then among the looks
 * already lent, then by lending a fallback of the right layout. The loan is remembered, so the
 * same bundle gets the same look until CleanUpEntry.
 */
#include "offers/bundle_looks.h"

#include <algorithm>

#include "base/log.h"

auto BundleLooks::GetBundleVisual(const std::optional<CyclicalBundleVisualSettings>& settings,
                                  const BundleInfo& bundle) -> const Look* {
  const bool isNew = settings && settings->useNewLayout;
  // An id that matches no entry of this type is no error: the bundle goes on to the fallbacks.
  if (settings && settings->visualId) {
    for (const Look& look : isNew ? database_.newLayoutEntries : database_.oldLayoutEntries) {
      if (look.visualsId == settings->visualId && look.bundleType == bundle.bundleType) {
        return &look;
      }
    }
  }
  const auto lent = std::ranges::find(loans_, bundle, &Loan::bundle);
  if (lent != loans_.end()) return lent->look;

  const auto& fallbacks =
      isNew ? database_.newLayoutFallbackEntries : database_.oldLayoutFallbackEntries;
  if (fallbacks.empty()) {
    LogError("No Fallback entries found in CyclicalBundleVisualDatabase.");
    return nullptr;
  }
  loans_.push_back({bundle, Lend(fallbacks, bundle.bundleType)});
  return loans_.back().look;
}

void BundleLooks::CleanUpEntry(const BundleInfo& bundle) {
  std::erase_if(loans_, [&](const Loan& loan) { return loan.bundle == bundle; });
}

auto BundleLooks::Lend(const std::vector<Look>& looks, BundleType type) const -> const Look* {
  const Look* ofType = nullptr;
  for (const Look& look : looks) {
    if (look.bundleType != type) continue;
    // With two raffle looks, the first two raffle offers get one each and a third shares the
    // first.
    if (std::ranges::count(loans_, &look, &Loan::look) == 0) return &look;
    if (!ofType) ofType = &look;
  }
  // No look has the type, so one of another type serves. The caller has made sure that looks is
  // not empty.
  return ofType ? ofType : &looks.front();
}
