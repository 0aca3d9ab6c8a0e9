#pragma once

#include <map>
#include <vector>

#include "platform/engine/motion/animator.h"
#include "platform/engine/scene/view.h"

class ActStageView;

// A person of the story on the map, by his id in the character table:
//   <ActCharacterView character="2"> <Prop id="portrait" animator="…"/> </ActCharacterView>
class ActCharacterView : public View {
 public:
  using View::View;

  int CharacterId() const { return characterId_; }
  Animator& GetAnimator() const { return *animator_; }

  float Alpha() const { return GetObject().opacity; }
  void SetAlpha(float alpha);  // his shadow follows
  void PlaceCharacter(const Object& pivot);
  void Enable() { GetObject().SetActive(true); }
  void Disable() { GetObject().SetActive(false); }

  void Read(const Attributes& attributes) override;

 private:
  Part<Animator> animator_{*this, "portrait"};
  int characterId_ = 0;
};

// All people of a map stand below it, hidden until a stage needs them.
class ActDirectorView : public Component {
 public:
  using Component::Component;

  const std::map<int, Ref<ActCharacterView>>& CharacterViews() const { return characterViews_; }
  void DisableAll();
  void PlaceCharactersInWorld(ActStageView* stage, const std::vector<int>& characterIds);

  void OnCreated() override;

 private:
  std::map<int, Ref<ActCharacterView>> characterViews_;
  Ref<ActStageView> currentStage_;
};
