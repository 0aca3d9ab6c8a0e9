#pragma once

#include <vector>

#include "base/ref.h"

class LayoutGroup;
class Object;

// Remembers whose layout is out of date, and arranges it once a frame.
class LayoutQueue {
 public:
  void Request(Object& object);
  void Run();

 private:
  std::vector<Ref<Object>> requested_;
  std::vector<LayoutGroup*> outermost_;  // kept for its memory
};
