#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "platform/engine/scene/view.h"
#include "toolkit/resources_database.h"

class Scenes;
class Templates;

// The ground that the world camera may show.
struct CameraBounds {
  Vec3 min = {};
  Vec3 max = {};

  Vec3 Center() const;
  Vec3 Size() const;
  bool Contains(const Vec3& position) const;  // at any height
  Vec3 Clamp(const Vec3& position) const;

  // A taller window sees `heights` times the screen.
  float LargestZoom(
      float heights = 1) const;  // with a larger orthographic size, one sees past them
  CameraBounds PlacesAt(float zoom,
                        float heights = 1) const;  // where a camera of that size may stand

  std::string ToString() const;  // for messages
  bool operator==(const CameraBounds&) const = default;
};

class ICameraBounds {
 public:
  virtual ~ICameraBounds() = default;
  virtual const CameraBounds& SafeArea() const = 0;
  virtual void RefreshBounds() = 0;  // after a marker has moved
};

// Two markers span the bounds: "safeBottom", the near low corner, and "safeTop".
class CameraBoundsManager : public View, public ICameraBounds {
 public:
  using View::View;
  const CameraBounds& SafeArea() const override { return safeArea_; }
  void RefreshBounds() override;

 private:
  Part<Object> safeBottom_{*this, "safeBottom"};
  Part<Object> safeTop_{*this, "safeTop"};
  CameraBounds safeArea_;
};

enum class CameraBoundsId { Default };
template <>
struct EnumNames<CameraBoundsId> {
  static constexpr EnumName all[] = {{"Default", CameraBoundsId::Default}};
};

struct CameraBoundsDatabaseEntry {
  CameraBoundsId id = {};
  std::string bounds = {};  // a template

  static constexpr auto fields = Fields(Field{"Id", &CameraBoundsDatabaseEntry::id},
                                        Field{"Bounds", &CameraBoundsDatabaseEntry::bounds});
};

struct CameraBoundsTable {
  static constexpr const char* kName = "CameraBoundsDatabaseSettings";
  std::vector<CameraBoundsDatabaseEntry> entries = {};

  static constexpr auto fields = Fields(Field{"entries", &CameraBoundsTable::entries});
};

// Makes the bounds of an id when they are first asked for, and again when they are gone.
class CameraBoundsDatabaseSettings {
 public:
  CameraBoundsDatabaseSettings(const Resources& resources, Templates& templates, Scenes& scenes);
  ICameraBounds& GetCameraBounds(CameraBoundsId id);  // throws when there is no such entry

 private:
  ResourcesDatabase<CameraBoundsTable> table_;
  Templates& templates_;
  Scenes& scenes_;
  std::map<CameraBoundsId, Ref<CameraBoundsManager>> made_;
};
