/*
 * Reads the configuration record from the resources and throws without one, so nobody goes on with
 * an empty configuration.
 */
#include "app/configuration.h"

#include "toolkit/resources_database.h"

Configuration Configuration::Load(const Resources& resources) {
  const std::string path = "Settings/application.json";
  auto configuration = LoadRecord<Configuration>(resources, path);
  if (!configuration) throw Error("there is no " + path);
  return *std::move(configuration);
}
