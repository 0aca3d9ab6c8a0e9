#pragma once

#include "platform/engine/scene/component.h"
#include "toolkit/reload_source.h"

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
