#include "platform/services/secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <vector>

#include "base/error.h"

namespace {
constexpr int kHashRounds = 10'000;  // the passwords are random: nobody can try them all
constexpr int kHashBytes = 32;

std::string ToHex(const std::vector<unsigned char>& bytes) {
  static constexpr char kDigits[] = "0123456789abcdef";
  std::string text;
  for (const unsigned char byte : bytes) {
    text += kDigits[byte >> 4];
    text += kDigits[byte & 15];
  }
  return text;
}
}  // namespace

std::string RandomSecret(int bytes) {
  std::vector<unsigned char> random(bytes);
  if (RAND_bytes(random.data(), bytes) != 1) throw Error("no random numbers");
  return ToHex(random);
}

std::string HashPassword(const std::string& password, const std::string& salt) {
  std::vector<unsigned char> hash(kHashBytes);
  const auto* saltBytes = reinterpret_cast<const unsigned char*>(salt.data());
  if (!PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), saltBytes,
                         static_cast<int>(salt.size()), kHashRounds, EVP_sha256(), kHashBytes,
                         hash.data())) {
    throw Error("cannot hash a password");
  }
  return ToHex(hash);
}

bool IsPasswordRight(const std::string& password, const std::string& salt,
                     const std::string& hash) {
  const std::string given = HashPassword(password, salt);
  return given.size() == hash.size() && CRYPTO_memcmp(given.data(), hash.data(), hash.size()) == 0;
}
