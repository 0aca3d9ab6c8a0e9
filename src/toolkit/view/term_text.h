#pragma once

#include "platform/engine/scene/component.h"

// Fills the text beside it from a term and follows the language: <Text term="Main/play"/>
class TermText : public Component {
 public:
  using Component::Component;

  void SetTerm(std::string_view term);

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  void Show();

  std::string term_;
};
