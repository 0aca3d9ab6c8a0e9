/*
 * Gives the button the sound "button" unless its attributes name another, and passes each OnClick
 * on as OnDelayedClick.
 */
#include "ui/view/spare/button_behaviour_ui.h"

#include "platform/engine/scene/templates.h"

void ButtonBehaviourUI::Read(const Attributes& attributes) {
  Button::Read(attributes);
  SetSound(std::string(attributes.Text("sound", "button")));
}

void ButtonBehaviourUI::OnCreated() {
  Listen(OnClick.Subscribe([this] { OnDelayedClick.Raise(); }));
}
