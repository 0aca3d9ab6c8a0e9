#pragma once

// Keeps a flag set for as long as it lives.
class UnderWay {
 public:
  explicit UnderWay(bool& flag) : flag_(flag) { flag_ = true; }
  ~UnderWay() { flag_ = false; }
  UnderWay(const UnderWay&) = delete;

 private:
  bool& flag_;
};
