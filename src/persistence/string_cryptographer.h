#pragma once

#include "toolkit/cryptographer.h"

// The cipher of saves. Its key has 32 characters and is the same on every installation for ever,
// or players could no longer read what they have.
class StringCryptographer final : public ICryptographer {
 public:
  StringCryptographer(std::string key, const IEntropy& entropy);
  std::string Encrypt(std::string_view text) const override {
    return cipher_.Encrypt(text, entropy_);
  }
  std::string Decrypt(std::string_view text) const override { return cipher_.Decrypt(text); }

 private:
  AESCryptographer cipher_;
  const IEntropy& entropy_;
};
