#pragma once

#include "platform/engine/scene/component.h"

// Tells that the game session begins anew.
class IReloadSource {
 public:
  virtual ~IReloadSource() = default;
  Event<> OnReload;
};

// Its object does not outlive the game session: any element with destroyOnReload="yes".
class DestroyOnReload : public Component {
 public:
  using Component::Component;
  void OnCreated() override {
    Listen(Service<IReloadSource>().OnReload.Subscribe([this] { DestroySelf(); }));
  }

 private:
  void DestroySelf() { GetObject().Destroy(); }
};
