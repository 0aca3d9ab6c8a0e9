/*
 * Connects single components to the engine: it gives the root to search for one, makes its object
 * from a template if there is one, and passes on the wish to outlast scene loads.
 */
#include "toolkit/view/singleton_component.h"

#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

Object& SingletonComponents::SceneRoot() const { return stage_.Root(); }

Object& SingletonComponents::CreateObject(const std::string& name) const {
  const std::string file = "Singletons/" + name;
  return templates_.Has(file) ? templates_.Create(file, scenes_.Active()) : scenes_.AddObject(name);
}

void SingletonComponents::KeepAcrossLoads(Object& object) const { scenes_.KeepAcrossLoads(object); }
