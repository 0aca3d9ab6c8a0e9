#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/enum_names.h"
#include "base/error.h"
#include "base/fields.h"
#include "platform/services/secrets.h"

// The text cannot be enciphered or deciphered: a wrong key, or damage.
class CryptographicError : public Error {
 public:
  using Error::Error;
};

// Turns a text into one that nobody reads or edits by hand, and back. Any thread may call it.
class ICryptographer {
 public:
  virtual ~ICryptographer() = default;
  virtual std::string Encrypt(std::string_view text) const = 0;
  virtual std::string Decrypt(std::string_view text) const = 0;  // throws, never returns garbage
};

// AES in CBC mode: Base64 of a fresh random vector of 16 bytes and the cipher text. The key is a
// text of 16, 24 or 32 bytes.
class AESCryptographer final : public ICryptographer {
 public:
  explicit AESCryptographer(std::string key) : key_(std::move(key)) {}
  std::string Encrypt(std::string_view text) const override;
  std::string Encrypt(std::string_view text, const IEntropy& entropy) const;  // for the vector
  std::string Decrypt(std::string_view text) const override;

 private:
  std::string key_;
};

enum class CryptographerType { None = -1, AES = 0 };
template <>
struct EnumNames<CryptographerType> {
  static constexpr EnumName all[] = {{"None", CryptographerType::None},
                                     {"AES", CryptographerType::AES}};
};

struct CryptographerSettings {
  std::string key = {};
  CryptographerType type = {};

  bool operator==(const CryptographerSettings&) const = default;
  static constexpr auto fields = Fields(Field{"key", &CryptographerSettings::key},
                                        Field{"type", &CryptographerSettings::type});
};

// Null for the type None.
std::unique_ptr<ICryptographer> CreateCryptographer(const CryptographerSettings& settings);

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // throws FormatError

// To compare texts: the Base64 text of their digest, by the name of its kind: "MD5", "SHA256" …
// MD5 never protects one.
std::string GetHash(std::string_view text, const std::string& kind);
inline std::string GetMD5Hash(std::string_view text) { return GetHash(text, "MD5"); }
