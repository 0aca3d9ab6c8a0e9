#pragma once

#include <string>
#include <vector>

#include "map/looks/customization_option.h"
#include "platform/engine/scene/component.h"

// One of the looks to choose from: <Object option="2"/>, with premium="yes" where it is bought.
class ActRestorationOptionView : public Component {
 public:
  using Component::Component;
  const CustomizationOption& Option() const { return option_; }
  void Read(const Attributes& attributes) override;

 private:
  CustomizationOption option_;
};

// A piece of a place that shows one of the options below it, at first none:
//   <ActRestorationCustomizableState since="7" confirm="Map/plant_them">
class ActRestorationCustomizableState : public Component {
 public:
  using Component::Component;

  // Uids, in the order of the template.
  std::vector<int> RegisteredOptions() const;
  std::vector<int> RegisteredSimpleOptions() const { return Uids(CustomizationType::Simple); }
  std::vector<int> RegisteredPremiumOptions() const { return Uids(CustomizationType::Premium); }
  const std::string& ConfirmTerm() const { return confirmTerm_; }  // what the chooser's button says

  void SelectOption(int uid);
  void ActivateNextOption();
  void ActivatePreviousOption();

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  std::vector<int> Uids(CustomizationType type) const;
  int IndexOf(int uid) const;  // -1: none
  void ShowOnly(int index);

  std::vector<Ref<ActRestorationOptionView>> options_;
  int shown_ = -1;
  std::string confirmTerm_;
};
