/*
 * Creates a session's world camera with dragging off, and keeps the set of owners that lock it.
 * When the last owner lets go, dragging is switched on.
 */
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
  dragLockOwners_.insert(owner);
  ApplyDragLock();
}

void CameraManager::ReleaseDrag(const void* owner) {
  if (dragLockOwners_.erase(owner) > 0) ApplyDragLock();
}

void CameraManager::ApplyDragLock() {
  if (!worldCamera_) return;  // locks are given back at the end of the session, too
  // The lock must change first: SetEnabled consults it and would refuse to switch on otherwise.
  worldCamera_->SetLocked(IsDragLocked());
  worldCamera_->SetEnabled(!IsDragLocked());
}

void CameraManager::SetWorldSeen(bool isSeen) {
  isWorldSeen_ = isSeen;
  OnCameraSwap.Raise();
}
