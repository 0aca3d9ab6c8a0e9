#include "camera/camera_manager.h"

#include "platform/engine/scene/templates.h"

void CameraManager::Initialize() {
  worldCamera_ = templates_.Create<CameraDrag>(kMainCamera, *gameSession_);
  DisableDrag();
}

void CameraManager::Dispose() {
  if (worldCamera_) worldCamera_->GetObject().Destroy();
}

void CameraManager::LockDrag(const void* owner) {
  if (dragLockOwner_ && dragLockOwner_ != owner) return;
  dragLockOwner_ = owner;
  DisableDrag();
}

void CameraManager::ReleaseDrag(const void* owner) {
  if (dragLockOwner_ != owner) return;
  dragLockOwner_ = nullptr;
  EnableDrag();
}
