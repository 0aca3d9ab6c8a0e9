/*
 * Reads the looks of events from their files when first asked and remembers each answer, including
 * that there is none. Find does the work; GetById turns its null into a logged error and an
 * exception.
 */
#include "liveops/visuals.h"

#include <fmt/core.h>

#include "base/error.h"
#include "base/log.h"
#include "platform/storage/resources.h"

const LiveOpsVisualsDatabase::Look* LiveOpsVisualsDatabase::Find(int visualsId) const {
  const auto known = looks_.find(visualsId);
  if (known != looks_.end()) return known->second.get();

  // Puts a null into the map before reading, so a missing or malformed file is not read again.
  std::unique_ptr<const Look>& look = looks_[visualsId];
  const std::string path = fmt::format("Databases/LiveOpsVisualsDatabase/{}.json", visualsId);
  try {
    if (auto json = resources_.Read(path)) {
      // Parsed before the text is moved into the Look, which keeps it so that GetVisuals can read
      // it again as the kind's own record.
      const auto entry = FromJson<LiveOpsVisualsDatabaseEntry>(*json);
      look = std::make_unique<const Look>(*std::move(json), entry);
    }
  } catch (const FormatError&) {
    LogException(std::current_exception(), "reading " + path);
  }
  return look.get();
}

const LiveOpsVisualsDatabaseEntry& LiveOpsVisualsDatabase::GetById(int visualsId) const {
  if (const Look* look = Find(visualsId)) return look->entry;
  const std::string message = fmt::format("Could not find visuals for id: {}.", visualsId);
  LogError("Exception caused when using First! Log Info: {}", message);
  throw InvalidOperationError(message);
}

void LiveOpsVisualsDatabase::LogWrongKind(int visualsId) {
  LogError("Invalid entry for VisualsId {}", visualsId);
}
