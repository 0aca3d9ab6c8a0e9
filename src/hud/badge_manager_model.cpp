/*
 * Keeps the badges of a session as references that go empty when a badge dies with its map.
 * Queries and bulk changes go through Badges, which leaves the empty ones out, so callers meet
 * living badges in the order of registration.
 */
#include "hud/badge_manager_model.h"

#include <fmt/core.h>

#include <algorithm>

std::vector<IBadgeModel*> BadgeManagerModel::Badges() const {
  std::vector<IBadgeModel*> living;
  for (const Ref<IBadgeModel>& badge : badges_) {
    if (badge) living.push_back(badge.Get());
  }
  return living;
}

bool BadgeManagerModel::IsAnyActive(BadgeLocation location) const {
  return std::ranges::any_of(Badges(), [location](const IBadgeModel* badge) {
    return badge->Location() == location && badge->IsActive();
  });
}

IBadgeModel& BadgeManagerModel::GetBadge(BadgeId id) const {
  if (IBadgeModel* badge = Find(id)) return *badge;
  throw ArgumentError(fmt::format("there is no badge {}", static_cast<int>(id)));
}

bool BadgeManagerModel::IsInteractable() const {
  // With no badges at all this is true.
  return std::ranges::all_of(Badges(), &IBadgeModel::IsInteractable);
}

void BadgeManagerModel::SetInteractable(bool isInteractable) {
  for (IBadgeModel* badge : Badges()) badge->SetInteractable(isInteractable);
}

void BadgeManagerModel::RegisterBadge(IBadgeModel& badge) {
  // A dead badge is not found, so the next map can register the same id again.
  if (Find(badge.Id())) {
    throw ArgumentError(fmt::format("there is a badge {} already", static_cast<int>(badge.Id())));
  }
  // Empty references are swept here, so the list does not grow from map to map.
  std::erase(badges_, Ref<IBadgeModel>());
  badges_.emplace_back(badge);
}

void BadgeManagerModel::Initialize() {
  // The loop walks a copy, so a badge registered meanwhile does not upset it, but is not
  // initialized by it either.
  for (IBadgeModel* badge : Badges()) badge->Initialize();
}

IBadgeModel* BadgeManagerModel::Find(BadgeId id) const {
  for (IBadgeModel* badge : Badges()) {
    if (badge->Id() == id) return badge;
  }
  return nullptr;
}

void BadgeManagerModel::SetActive(BadgeLocation location, bool isActive) {
  for (IBadgeModel* badge : Badges()) {
    if (badge->Location() == location) badge->SetActive(isActive);
  }
}
