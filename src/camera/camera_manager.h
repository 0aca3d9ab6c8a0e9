#pragma once

#include <set>

#include "camera/camera_drag.h"

class Templates;

// The camera of a game session, and who may move it.
class ICameraManager {
 public:
  virtual ~ICameraManager() = default;

  virtual ICameraDrag& WorldCamera() = 0;
  virtual void SetCameraBounds(ICameraBounds& bounds) = 0;

  virtual void EnableDrag() = 0;  // not while somebody holds the lock
  virtual void DisableDrag() = 0;
  // It is locked until each owner has let go: an act may begin while the board still holds it.
  virtual void LockDrag(const void* owner) = 0;
  virtual void ReleaseDrag(const void* owner) = 0;
  virtual bool IsDragLocked() const = 0;

  // While a screen covers all of the world, the world neither moves nor is drawn.
  virtual void SwapToUICamera() = 0;
  virtual void SwapToWorldCamera() = 0;
  virtual bool IsWorldSeen() const = 0;

  Event<> OnCameraSwap;
};

// Asks for the drag lock, and gives it back when it dies.
class CameraDragLock {
 public:
  explicit CameraDragLock(ICameraManager& cameras) : cameras_(cameras) { cameras_.LockDrag(this); }
  ~CameraDragLock() { cameras_.ReleaseDrag(this); }
  CameraDragLock(const CameraDragLock&) = delete;
  CameraDragLock& operator=(const CameraDragLock&) = delete;

 private:
  ICameraManager& cameras_;
};

class CameraManager : public ICameraManager {
 public:
  // The world camera hangs below the session's object.
  CameraManager(Templates& templates, Object& gameSession)
      : templates_(templates), gameSession_(gameSession) {}
  ~CameraManager() override { Dispose(); }

  void Initialize();  // the player moves it from EnableDrag on
  void Dispose();

  ICameraDrag& WorldCamera() override { return *worldCamera_; }
  void SetCameraBounds(ICameraBounds& bounds) override { worldCamera_->SetBounds(bounds); }

  void EnableDrag() override { worldCamera_->SetEnabled(true); }
  void DisableDrag() override { worldCamera_->SetEnabled(false); }
  void LockDrag(const void* owner) override;
  void ReleaseDrag(const void* owner) override;
  bool IsDragLocked() const override { return !dragLockOwners_.empty(); }

  void SwapToUICamera() override { SetWorldSeen(false); }
  void SwapToWorldCamera() override { SetWorldSeen(true); }
  bool IsWorldSeen() const override { return isWorldSeen_; }

 private:
  static constexpr const char* kMainCamera = "Cameras/WorldCamera";

  void ApplyDragLock();
  void SetWorldSeen(bool isSeen);

  Templates& templates_;
  Ref<Object> gameSession_;
  Ref<CameraDrag> worldCamera_;
  std::set<const void*> dragLockOwners_;
  bool isWorldSeen_ = true;
};
