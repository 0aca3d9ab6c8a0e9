#pragma once

#include <string>
#include <string_view>

// Where ids and the vectors of ciphers come from. Any thread may ask.
class IEntropy {
 public:
  virtual ~IEntropy() = default;
  virtual std::string Bytes(int count) const = 0;
  std::string Digits(int bytes) const;  // hexadecimal, two for each
};

// Bytes that nobody can guess.
class SystemEntropy final : public IEntropy {
 public:
  std::string Bytes(int count) const override;
};

// Random bytes as hexadecimal digits, fit for passwords and codes.
std::string RandomSecret(int bytes = 32);

// What is kept of a password. Slow on purpose: call it on workers.
std::string HashPassword(const std::string& password, const std::string& salt);
bool IsPasswordRight(const std::string& password, const std::string& salt, const std::string& hash);

// To recognise files: their SHA-256 digest in small hexadecimal digits.
std::string GetSHA256Hash(std::string_view bytes);
