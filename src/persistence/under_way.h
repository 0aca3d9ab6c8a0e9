#pragma once

// Keeps a flag set for as long as it lives.
template <class Flag>
class UnderWay {
 public:
  explicit UnderWay(Flag& flag) : flag_(flag) { flag_ = true; }
  ~UnderWay() { flag_ = false; }
  UnderWay(const UnderWay&) = delete;

 private:
  Flag& flag_;
};
