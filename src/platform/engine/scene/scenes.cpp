#include "platform/engine/scene/scenes.h"

#include <algorithm>
#include <pugixml.hpp>

#include "base/error.h"
#include "base/log.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/storage/resources.h"

Scenes::Scenes(Stage& stage, RoutineScheduler& routines, Templates& templates,
               const Resources& resources)
    : stage_(stage), templates_(templates), resources_(resources), runner_(routines, "scenes") {}

std::vector<std::string> Scenes::ListParts(const std::string& name) const {
  const std::string whole = "Scenes/" + name;
  const std::optional<std::string> text = resources_.Read(whole + ".xml");
  if (!text) throw ArgumentError("there is no scene " + name);

  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
  if (!result) throw FormatError(whole + ".xml: " + result.description());
  const pugi::xml_node root = document.document_element();
  if (std::string_view(root.name()) != "Scene") return {whole};

  std::vector<std::string> parts;
  for (const pugi::xml_node& part : root.children()) {
    if (part.type() != pugi::node_element) continue;
    if (part.first_attribute() || part.first_child()) {
      throw FormatError(whole + ".xml: what <" + part.name() + "> says belongs into its template");
    }
    const std::string beside = std::string("Scenes/") + part.name();
    parts.push_back(templates_.Has(beside) ? beside : part.name());
  }
  return parts;
}

Object& Scenes::AddScene(const std::string& name, bool isLoaded) {
  Object& scene = stage_.Root().AddChild(name);
  scene.anchorMax = {1, 1};
  scene.pivot = {};
  scene.SetActive(isLoaded);
  scenes_.push_back({scene, isLoaded});
  return scene;
}

std::shared_ptr<SceneLoad> Scenes::Load(const std::string& name, SceneMode mode) {
  std::vector<std::string> parts = ListParts(name);
  auto load = std::make_shared<SceneLoad>();
  runner_.StartCoroutine(Build(load, AddScene(name, false), std::move(parts), mode));
  return load;
}

Routine Scenes::Build(std::shared_ptr<SceneLoad> load, Ref<Object> scene,
                      std::vector<std::string> parts, SceneMode mode) {
  for (size_t i = 0; i < parts.size() && scene; ++i) {
    co_await NextFrame();
    if (!scene) break;
    try {
      templates_.Create(parts[i], *scene);
    } catch (...) {
      LogException(std::current_exception(), "a part of the scene " + scene->name + " is missing");
    }
    load->progress_ =
        SceneLoad::kReady * static_cast<float>(i + 1) / static_cast<float>(parts.size());
  }
  load->progress_ = SceneLoad::kReady;
  co_await NextFrame();
  co_await Until([&] { return load->allowsActivation || !scene; });
  if (scene) {
    Show(*scene, mode);
    load->progress_ = 1;
  }
  load->isDone_ = true;
  if (scene) OnSceneLoaded.Raise(scene->name);
}

void Scenes::Show(Object& scene, SceneMode mode) {
  if (mode == SceneMode::Instead) {
    std::vector<Ref<Object>> others;
    std::erase_if(scenes_, [&](const Entry& entry) {
      if (entry.isLoaded) others.push_back(entry.scene);
      return entry.isLoaded;
    });
    for (const Ref<Object>& other : others) {
      if (other) other->Destroy();
    }
  }
  for (Entry& entry : scenes_) {
    if (entry.scene.Get() == &scene) entry.isLoaded = true;
  }
  if (!active_) active_ = scene;
  scene.SetActive(true);
}

Object& Scenes::CreateEmpty(const std::string& name) {
  Object& scene = AddScene(name, true);
  if (!active_) active_ = scene;
  return scene;
}

void Scenes::Unload(std::string_view name, std::function<void()> done) {
  const Entry* entry = FindEntry(name);
  if (!entry) return;
  const Ref<Object> scene = entry->scene;
  std::erase_if(scenes_, [&](const Entry& other) { return other.scene == scene; });
  if (active_ == scene) active_ = {};
  scene->DestroyAtEndOfFrame();
  if (!done) return;
  runner_.StartCoroutine([](Ref<Object> leaving, std::function<void()> call) -> Routine {
    co_await Until([&leaving] { return !leaving; });
    call();
  }(scene, std::move(done)));
}

const Scenes::Entry* Scenes::FindEntry(std::string_view name) const {
  const Entry* found = nullptr;
  for (const Entry& entry : scenes_) {
    if (!entry.scene || entry.scene->name != name) continue;
    if (!found || entry.isLoaded) found = &entry;
  }
  return found;
}

Object* Scenes::Find(std::string_view name) const {
  const Entry* entry = FindEntry(name);
  return entry ? entry->scene.Get() : nullptr;
}

bool Scenes::IsLoaded(std::string_view name) const {
  const Entry* entry = FindEntry(name);
  return entry && entry->isLoaded;
}

Object& Scenes::Active() {
  for (const Entry& entry : scenes_) {
    if (!active_ && entry.isLoaded) active_ = entry.scene;
  }
  return active_ ? *active_ : CreateEmpty("");
}

bool Scenes::SetActive(std::string_view name) {
  if (!IsLoaded(name)) return false;
  active_ = Find(name);
  return true;
}

void Scenes::KeepAcrossLoads(Object& object) {
  if (!kept_) {
    Object& kept = stage_.Root().AddChild("kept");
    kept.anchorMax = {1, 1};
    kept.pivot = {};
    kept_ = kept;
  }
  object.SetParent(*kept_, true);
}
