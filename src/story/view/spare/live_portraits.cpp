/*
 * Draws the rig of a character into a texture that an image shows, and pools rigs by character and
 * reaction. The manager looks up the template, takes a rig from the pool and moves it to a spot of
 * its own. The rig then needs Initialize with an image before Enable, which uses that image. After
 * that the visibility of the image switches the model on and off, and Draw fills the texture only
 * while the model is active.
 */
#include "story/view/spare/live_portraits.h"

#include <fmt/core.h>

#include "base/error.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/widgets/small_views.h"

namespace {

constexpr float kUnitsBetweenRigs = 100;
constexpr int kMostIdleRigs = 10;  // of one character and reaction

}  // namespace

const std::string& CharactersRenderTextureDatabase::GetRig(int characterId, int reactionId) const {
  for (const CharactersRenderTextureDatabaseEntry& entry : entries) {
    // The first entry that matches both ids wins, and the result refers to the string inside it.
    if (entry.id == characterId && entry.reaction == reactionId) return entry.pathTexture512;
  }
  throw InvalidOperationError(
      fmt::format("there is no rig of character {} with reaction {}", characterId, reactionId));
}

void SceneObjectToRenderTexture::Read(const Attributes& attributes) {
  ground_ = attributes.GetColor("ground");
}

// Defined here because the header only declares DrawnPicture, and unique_ptr needs the complete
// type to delete it.
SceneObjectToRenderTexture::~SceneObjectToRenderTexture() = default;

void SceneObjectToRenderTexture::Initialize(CullableRawImage& image) {
  currentImage_ = image;
  Painter* painter = GetStage().painter;
  const Vec2 size = GetObject().Size();
  // Made once and kept while the rig waits in the pool, so a later Initialize uses it again with
  // its first size. Without a painter there is no texture, and the image keeps what it had.
  if (!texture_ && painter) {
    texture_ = painter->NewPicture({static_cast<int>(size.x), static_cast<int>(size.y)});
  }
  if (texture_) image.SetPicture(texture_->Shown());
}

void SceneObjectToRenderTexture::Draw(Painter&, const Shown&) {
  if (texture_ && IsRendering()) GetStage().DrawInto(*texture_, *targetObject_, ground_);
}

void SceneObjectToRenderTexture::OnDestroyed() {
  // The image can outlive the rig, so it must let go of the picture that texture_ owns.
  if (currentImage_) currentImage_->SetPicture(nullptr);
}

void SceneObjectToRenderTexture::Enable() {
  currentImage_->SetTint(kWhite);
  visibility_ = currentImage_->OnVisibilityChanged.Subscribe([this] { EvaluateVisibility(); });
  // The event tells of changes only, so the present state has to be read once here.
  EvaluateVisibility();
}

void SceneObjectToRenderTexture::Disable() {
  // Dropped first, or a later change of the image could switch the model of a pooled rig on again.
  visibility_ = {};
  targetObject_->SetActive(false);
}

void SceneObjectToRenderTexture::EvaluateVisibility() {
  targetObject_->SetActive(currentImage_->IsVisible());
}

SceneObjectToRenderTexture& CharacterRenderTextureViewPoolManager::GetSMSTexture(int characterId,
                                                                                 int reactionId) {
  // Threads and orders have separate families, so a rig given back by one isn't handed to the
  // other.
  return Take(threads_, characterId, reactionId);
}

SceneObjectToRenderTexture& CharacterRenderTextureViewPoolManager::GetOrderTexture(int characterId,
                                                                                   int reactionId) {
  return Take(orders_, characterId, reactionId);
}

SceneObjectToRenderTexture& CharacterRenderTextureViewPoolManager::Take(Family& family,
                                                                        int characterId,
                                                                        int reactionId) {
  // Throws for an unknown pair before a container or a pool has been made for it.
  const std::string& rigTemplate = rigs_.GetRig(characterId, reactionId);
  if (!family.container) family.container = parent_->AddChild(family.name);
  ObjectPool& pool =
      family.pools.try_emplace({characterId, reactionId}, rigTemplate, 0, *family.container)
          .first->second;
  pool.maxPoolSize = kMostIdleRigs;

  auto& rig = pool.GetElement<SceneObjectToRenderTexture>();
  // The first rig stands at 101 on each axis, the second at 201. The count is shared by both
  // families and doesn't go down, so a rig from the pool also gets a new place.
  const float distance = 1 + kUnitsBetweenRigs * static_cast<float>(++instanceCount_);
  SetGroundPlace(rig.GetObject(), {distance, distance, distance});
  return rig;
}
