#pragma once

#include <string>
#include <string_view>

#include "base/event.h"
#include "base/ref.h"

class ItemQuestionUIView;
class Object;

// The popup of one such question. It is made when it is first asked, and both answers close it.
class ItemQuestion {
 public:
  ItemQuestion(std::string viewTemplate, Object& container);
  ~ItemQuestion();

  ItemQuestionUIView& Ask(std::string_view sprite);

  Event<> OnConfirmed;
  Event<> OnClosed;  // in whatever way; also after a confirmation

 private:
  void CreateView();

  const std::string viewTemplate_;
  Ref<Object> container_;
  Ref<ItemQuestionUIView> view_;
  Subscriptions subscriptions_;
};
