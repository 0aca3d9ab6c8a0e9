/*
 * Ties a fixed set of colours to skins and text styles that come from data, and builds a button on
 * them that can be greyed and locked. A name in a template becomes a ButtonColors through
 * EnumNames, and the database turns that into the look the button puts on. The button's own colour
 * is stored apart from the one it shows, so grey can come and go without losing it.
 */
#pragma once

#include <string>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/interactable.h"

// None stands for no colour of its own. The ending Small carries meaning, because Read picks the
// kind of grey by it.
enum class ButtonColors {
  None,
  Green,
  Orange,
  Blue,
  Gray,
  Red,
  GreenSmall,
  BlueSmall,
  RedSmall,
  GraySmall,
  GreenLarge,
};

template <>
struct EnumNames<ButtonColors> {
  using enum ButtonColors;
  // Names in templates are searched in this list, so a new colour has to be added here as well
  // before a template can use it.
  static constexpr EnumName all[] = {
      {"None", None},
      {"Green", Green},
      {"Orange", Orange},
      {"Blue", Blue},
      {"Gray", Gray},
      {"Red", Red},
      {"GreenSmall", GreenSmall},
      {"BlueSmall", BlueSmall},
      {"RedSmall", RedSmall},
      {"GraySmall", GraySmall},
      {"GreenLarge", GreenLarge},
  };
};

struct ButtonColorDatabaseEntry {
  ButtonColors key = {};
  std::string skin = {};
  std::string textStyle = {};

  static constexpr auto fields = Fields(Field{"key", &ButtonColorDatabaseEntry::key},
                                        Field{"skin", &ButtonColorDatabaseEntry::skin},
                                        Field{"textStyle", &ButtonColorDatabaseEntry::textStyle});
};

// The first entry with a key is the one that counts. Both greys need an entry if buttons of both
// sizes are switched off, as a missing one throws.
struct ButtonColorDatabase {
  static constexpr const char* kName = "ButtonColorDatabase";
  std::vector<ButtonColorDatabaseEntry> buttonColors = {};

  const ButtonColorDatabaseEntry& GetButtonColor(ButtonColors color) const;  // throws without one

  static constexpr auto fields = Fields(Field{"buttonColors", &ButtonColorDatabase::buttonColors});
};

// A button in one of the game's colours, grey while it cannot be pressed:
//   <ColoredButton id="ok" color="Blue" label="Generic/generic_ok" size="360 130"/>
// With a small colour its grey is small too.
class ColoredButtonUI : public View, public IInteractable {
 public:
  using View::View;

  bool IsInteractable() const override { return button_->IsInteractable(); }
  void SetInteractable(bool isInteractable) override;  // a locked one stays off
  bool IsLocked() const { return isLocked_; }
  void SetLocked(bool isLocked);

  // Also changes what RestoreButtonColor goes back to, while SetNotInteractableColor only paints
  // over it.
  void SetButtonColor(ButtonColors color);
  void SetNotInteractableColor();
  void RestoreButtonColor();
  void SetPriceText(std::string_view text);
  Button& GetButton() const { return *button_; }

  // SetButtonColor does not touch this: code that goes from a small colour to a usual one has to
  // set it too.
  bool useSmallButtons = false;
  // When false, SetInteractable still switches the button but leaves its colour to the caller.
  bool updateColorOnInteractableStateChanged = true;

  Event<> OnClick;

  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnEnabled() override;

 protected:
  // Runs at each SetInteractable, even if nothing has changed, and before the colour is painted.
  // It gets the state that is left after the lock.
  virtual void HandleInteractableStateChanged(bool isInteractable) {}

  OptionalPart<Text> text_{*this, "text"};

 private:
  void ShowColor(ButtonColors color);

  Ref<Button> button_ = GetObject().Get<Button>();
  Ref<Panel> background_ = GetObject().Get<Panel>();
  std::string label_;  // a term
  ButtonColors currentColor_ = ButtonColors::Green;
  bool isLocked_ = false;
};

// Swaps the skin of its object: lockedSkin="plus-locked". The other is the one it stands in.
class ButtonBackgroundState : public Component {
 public:
  using Component::Component;

  void UpdateBackground(bool isInteractable);

  void Read(const Attributes& attributes) override;

 private:
  std::string unlocked_;
  std::string locked_;
};
