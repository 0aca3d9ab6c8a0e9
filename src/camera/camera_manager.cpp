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
  if (!dragLockOwner_ || dragLockOwner_ == owner) SetDragLockOwner(owner);
}

void CameraManager::ReleaseDrag(const void* owner) {
  if (dragLockOwner_ == owner) SetDragLockOwner(nullptr);
}

void CameraManager::SetDragLockOwner(const void* owner) {
  dragLockOwner_ = owner;
  if (!worldCamera_) return;  // locks are given back at the end of the session, too
  worldCamera_->SetLocked(IsDragLocked());
  worldCamera_->SetEnabled(!IsDragLocked());
}

void CameraManager::SetWorldSeen(bool isSeen) {
  isWorldSeen_ = isSeen;
  OnCameraSwap.Raise();
}
