#pragma once

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

enum class AnzuPlacementType {
  MapMesh,  // in the world
  ImageUI   // on a screen
};

struct AnzuPlacementInfo {
  AnzuPlacementType type = {};
  int placementId = {};
};

// A place for an ad in the game itself.
class IAnzuAdPlacement : public View {
 public:
  using View::View;

  virtual AnzuPlacementInfo PlacementInfo() const = 0;
  virtual void ToggleAdVisual(bool isVisible) = 0;
  bool AdReady() const { return adReady_; }

  Event<> OnAdReady;
  Event<> OnAdEmpty;                   // there is nothing to show
  Event<IAnzuAdPlacement&> OnInvalid;  // it goes away

  void OnDestroyed() override { OnInvalid.Raise(*this); }

 protected:
  void SetAdReady(bool isReady) {
    adReady_ = isReady;
    (isReady ? OnAdReady : OnAdEmpty).Raise();
  }

 private:
  bool adReady_ = false;
};

// One that is only looked at:
//   <MeshAnzuGameAdPlacement placement="1"><Object id="ad"><Image id="picture"/></Object></…>
// "posterTitle" and "posterLine" may be there, too.
class BaseAnzuGameAdPlacement : public IAnzuAdPlacement {
 public:
  BaseAnzuGameAdPlacement(Object& object, AnzuPlacementType type)
      : IAnzuAdPlacement(object), info_{type} {}

  AnzuPlacementInfo PlacementInfo() const override { return info_; }
  void ToggleAdVisual(bool isVisible) override;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  void ShowAd();
  void ShowPoster(const std::string& name);

  AnzuPlacementInfo info_;
  Part<Object> ad_{*this, "ad"};
  Part<Image> picture_{*this, "picture"};
  OptionalPart<Text> title_{*this, "posterTitle"};
  OptionalPart<Text> line_{*this, "posterLine"};
};

class MeshAnzuGameAdPlacement : public BaseAnzuGameAdPlacement {
 public:
  explicit MeshAnzuGameAdPlacement(Object& object)
      : BaseAnzuGameAdPlacement(object, AnzuPlacementType::MapMesh) {}
};

class InterfaceImageAnzuGameAdPlacement : public BaseAnzuGameAdPlacement {
 public:
  explicit InterfaceImageAnzuGameAdPlacement(Object& object)
      : BaseAnzuGameAdPlacement(object, AnzuPlacementType::ImageUI) {}
};
