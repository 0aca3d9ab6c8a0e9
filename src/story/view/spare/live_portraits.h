#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/fields.h"
#include "toolkit/view/object_pool.h"

class CullableRawImage;
class DrawnPicture;

// Portraits that move: a rig stands far beside the screen, and an image shows what it makes.

struct CharactersRenderTextureDatabaseEntry {
  int id = {};
  int reaction = {};
  std::string pathTexture256 = {};  // templates of the rig
  std::string pathTexture512 = {};

  static constexpr auto fields =
      Fields(Field{"id", &CharactersRenderTextureDatabaseEntry::id},
             Field{"reaction", &CharactersRenderTextureDatabaseEntry::reaction},
             Field{"pathTexture256", &CharactersRenderTextureDatabaseEntry::pathTexture256},
             Field{"pathTexture512", &CharactersRenderTextureDatabaseEntry::pathTexture512});
};

struct CharactersRenderTextureDatabase {
  static constexpr const char* kName = "CharactersRenderTextureDatabase";
  std::vector<CharactersRenderTextureDatabaseEntry> entries = {};

  // Threads and orders take the same, large rig. Throws when there is none.
  const std::string& GetRig(int characterId, int reactionId) const;

  static constexpr auto fields =
      Fields(Field{"entries", &CharactersRenderTextureDatabase::entries});
};

// One rig: it draws its model into a picture of its own size, and only while its image is seen.
//   <SceneObjectToRenderTexture size="512 512" ground="#8FC7E8"> <Object id="targetObject"/> …
class SceneObjectToRenderTexture : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;
  ~SceneObjectToRenderTexture() override;

  void Initialize(CullableRawImage& image);
  void Enable();
  void Disable();
  bool IsRendering() const { return targetObject_->IsActive(); }

  void OnSpawn() override { GetObject().SetActive(true); }
  void OnDespawn() override { Disable(); }
  void Read(const Attributes& attributes) override;
  void Draw(Painter& painter, const Shown& shown) override;
  void OnDestroyed() override;

 private:
  void EvaluateVisibility();

  Part<Object> targetObject_{*this, "targetObject"};
  Color ground_;
  std::unique_ptr<DrawnPicture> texture_;  // none without a window
  Ref<CullableRawImage> currentImage_;
  Subscription visibility_;
};

// Hands out rigs, each at a place of its own, so that none looks at another's model.
class CharacterRenderTextureViewPoolManager {
 public:
  CharacterRenderTextureViewPoolManager(const CharactersRenderTextureDatabase& rigs, Object& parent)
      : rigs_(rigs), parent_(parent) {}

  SceneObjectToRenderTexture& GetSMSTexture(int characterId, int reactionId);
  SceneObjectToRenderTexture& GetOrderTexture(int characterId, int reactionId);

 private:
  struct Family {
    const char* name;
    Ref<Object> container = {};
    std::map<std::pair<int, int>, ObjectPool> pools = {};  // by character and reaction
  };

  SceneObjectToRenderTexture& Take(Family& family, int characterId, int reactionId);

  const CharactersRenderTextureDatabase& rigs_;
  Ref<Object> parent_;
  Family threads_{"SMSPool"};
  Family orders_{"OrderPool"};
  int instanceCount_ = 0;
};
