/*
 * Registers the item catalog in three stages: pictures for the application, settings for the
 * services, and lookups with item pictures for the session. Later stages build on earlier ones:
 * the session's pictures read the remote sprite overrides that the services stage adds. Users of
 * the catalog see only the merged and checked result, not the two remote settings behind it.
 */
#include "config/add_settings.h"

#include <memory>
#include <sstream>
#include <string>
#include <vector>

#include "base/feature.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_info_manager.h"
#include "catalog/board_item_settings_provider.h"
#include "catalog/card_pack_database.h"
#include "catalog/event_icon_database.h"
#include "catalog/main_catalog.h"
#include "toolkit/remote_settings_utils.h"
#include "toolkit/resources_database.h"

namespace {

using RemoteBoardSpriteOverrideSettings =
    RemoteFacade<BoardSpriteOverrideSettings, "boardSpriteOverrideSettings">;

void InstallCatalogPictures(Scope& application) {
  AddDatabase<EventIconDatabase>(application);
  AddDatabase<CardPackDatabase>(application);
}

void InstallCatalogSettings(Scope& services) {
  AddSettings<RemoteBoardItemSettings>(services);
  AddSettings<RemoteBoardItemOverrideSettings>(services);
  AddSettings<RemoteBoardSpriteOverrideSettings>(services);
  // The constructor takes both remote settings as the same type, so only the order of the
  // arguments tells the items from their overrides. The provider is then found as
  // ISettings<ItemCatalog>.
  services
      .AddMadeBy<BoardItemsCatalogSettingsProvider>([](Scope& scope) {
        return std::make_unique<BoardItemsCatalogSettingsProvider>(
            scope.Get<RemoteBoardItemSettings>(), scope.Get<RemoteBoardItemOverrideSettings>(),
            scope.Get<RemoteSettingsUtils>());
      })
      .As<ISettings<ItemCatalog>>();
}

// A missing sprites.txt gives an empty list and no error.
std::vector<std::string> PackedSpriteNames(const Resources& resources) {
  std::vector<std::string> names;
  std::istringstream list(resources.Read("sprites.txt").value_or(""));
  // Keeps what stands before the first space: "apple 64 64" gives "apple". In a line without a
  // space, find returns npos and substr takes the whole line.
  for (std::string line; std::getline(list, line);) names.push_back(line.substr(0, line.find(' ')));
  return names;
}

// Remote overrides are read once: a picture never changes while the player looks at it.
std::unique_ptr<BoardItemDatabase> MakeItemPictures(Scope& session) {
  const Resources& resources = session.Get<Resources>();
  const std::string table = ResourcesDatabase<BoardItemSpriteDatabase>::ResourcesPath();
  // The sprite table is required, unlike the list of packed names: value() throws when it could
  // not be loaded.
  return std::make_unique<BoardItemDatabase>(
      PackedSpriteNames(resources), LoadRecord<BoardItemSpriteDatabase>(resources, table).value(),
      *session.Get<RemoteBoardSpriteOverrideSettings>().Value());
}

void InstallCatalog(Scope& session) {
  session.Add<BoardItemSettingsProvider>().As<IBoardItemSettingsProvider>();
  session.Add<BoardItemInfoManager>();
  session.AddMadeBy<BoardItemDatabase>(MakeItemPictures);
}

}  // namespace

Feature CatalogDoor() {
  return {.application = InstallCatalogPictures,
          .services = InstallCatalogSettings,
          .session = InstallCatalog};
}
