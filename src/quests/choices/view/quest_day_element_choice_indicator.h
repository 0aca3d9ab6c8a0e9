#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"

// Marks a quest that asks a question on the track of the day:
//   <QuestDayElementChoiceIndicator pending="chat" complete="done" size="56 56"/>
class QuestDayElementChoiceIndicator : public Image {
 public:
  using Image::Image;

  void SetParent(Object& container) { GetObject().SetParent(container); }
  void SetChoiceStatus(bool isComplete) { SetSprite(isComplete ? complete_ : pending_); }

  void Read(const Attributes& attributes) override {
    Image::Read(attributes);
    pending_ = attributes.Text("pending");
    complete_ = attributes.Text("complete");
  }

 private:
  std::string pending_;
  std::string complete_;
};
