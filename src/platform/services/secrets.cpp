/*
 * Makes random secrets, password hashes and SHA-256 digests with OpenSSL, all given as lowercase
 * hex text. What OpenSSL reports as failed is thrown as an Error, so no caller gets a half-filled
 * buffer.
 */
#include "platform/services/secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "base/error.h"

namespace {
constexpr int kHashRounds = 10'000;  // the passwords are random: nobody can try them all
constexpr int kHashBytes = 32;

std::string ToHex(std::string_view bytes) {
  static constexpr char kDigits[] = "0123456789abcdef";
  std::string text;
  // Unsigned, or bytes from 128 up could be negative and index outside the digits. The byte 0xAF
  // becomes "af", so the text is twice as long as the input.
  for (const unsigned char byte : bytes) {
    text += kDigits[byte >> 4];
    text += kDigits[byte & 15];
  }
  return text;
}

unsigned char* Unsigned(std::string& bytes) {
  return reinterpret_cast<unsigned char*>(bytes.data());
}
}  // namespace

std::string IEntropy::Digits(int bytes) const { return ToHex(Bytes(bytes)); }

std::string SystemEntropy::Bytes(int count) const {
  std::string random(count, '\0');
  if (RAND_bytes(Unsigned(random), count) != 1) throw Error("no random numbers");
  return random;
}

std::string RandomSecret(int bytes) { return SystemEntropy().Digits(bytes); }

std::string HashPassword(const std::string& password, const std::string& salt) {
  std::string hash(kHashBytes, '\0');
  const auto* saltBytes = reinterpret_cast<const unsigned char*>(salt.data());
  if (!PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), saltBytes,
                         static_cast<int>(salt.size()), kHashRounds, EVP_sha256(), kHashBytes,
                         Unsigned(hash))) {
    throw Error("cannot hash a password");
  }
  return ToHex(hash);
}

bool IsPasswordRight(const std::string& password, const std::string& salt,
                     const std::string& hash) {
  const std::string given = HashPassword(password, salt);
  // The lengths are compared first, as CRYPTO_memcmp reads hash.size() bytes from both. Unlike ==,
  // it does not stop at the first difference, so its time does not tell where that is.
  return given.size() == hash.size() && CRYPTO_memcmp(given.data(), hash.data(), hash.size()) == 0;
}

std::string GetSHA256Hash(std::string_view bytes) {
  // SHA-256 gives exactly these 32 bytes, hence 64 digits.
  std::string digest(kHashBytes, '\0');
  if (!EVP_Digest(bytes.data(), bytes.size(), Unsigned(digest), nullptr, EVP_sha256(), nullptr)) {
    throw Error("the digest is not available");
  }
  return ToHex(digest);
}
