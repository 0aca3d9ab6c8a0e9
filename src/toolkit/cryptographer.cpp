/*
 * Enciphers texts with AES through OpenSSL, and offers the Base64 and digest functions beside it.
 * Encrypt puts a random vector before the cipher text and encodes both as Base64; Decrypt undoes
 * these steps in reverse and checks the result. Both directions share Convert, which reports
 * failure only by throwing.
 */
#include "toolkit/cryptographer.h"

#include <openssl/evp.h>

#include "base/utf8.h"
#include "platform/services/secrets.h"

namespace {
constexpr size_t kBlock = 16;  // of AES, and the length of its vector

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

const EVP_CIPHER* CipherFor(std::string_view key) {
  switch (key.size()) {
    case 16:
      return EVP_aes_128_cbc();
    case 24:
      return EVP_aes_192_cbc();
    case 32:
      return EVP_aes_256_cbc();
    default:
      throw CryptographicError("the key must have 16, 24 or 32 bytes");
  }
}

enum class Direction { Decrypt = 0, Encrypt = 1 };

// The vector must have kBlock bytes, since OpenSSL reads that many without being told a length.
// Padding adds 1 to 16 bytes, so 16 bytes of text become 32; hence the extra block of room.
std::string Convert(std::string_view input, std::string_view key, std::string_view vector,
                    Direction direction) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(
      EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string output(input.size() + kBlock, '\0');
  int converted = 0;
  int rest = 0;
  // The order matters: the length must fit an int before it is cast, and the context must exist
  // before it is used. CipherFor throws by itself for a key of the wrong length.
  const bool succeeded = input.size() < INT_MAX - kBlock && cipher &&
                         EVP_CipherInit_ex(cipher.get(), CipherFor(key), nullptr, Bytes(key),
                                           Bytes(vector), static_cast<int>(direction)) &&
                         EVP_CipherUpdate(cipher.get(), Bytes(output), &converted, Bytes(input),
                                          static_cast<int>(input.size())) &&
                         EVP_CipherFinal_ex(cipher.get(), Bytes(output) + converted, &rest);
  if (!succeeded) throw CryptographicError("the text does not fit the key, or is damaged");
  output.resize(converted + rest);
  return output;
}
}  // namespace

std::string AESCryptographer::Encrypt(std::string_view text) const {
  return Encrypt(text, SystemEntropy());
}

std::string AESCryptographer::Encrypt(std::string_view text, const IEntropy& entropy) const {
  if (!IsUtf8(text)) throw ArgumentError("only UTF-8 texts can be enciphered");
  std::string bytes = entropy.Bytes(kBlock);
  // Convert has finished reading the vector from bytes before the result is appended to it.
  bytes += Convert(text, key_, bytes, Direction::Encrypt);
  return ToBase64(bytes);
}

std::string AESCryptographer::Decrypt(std::string_view text) const {
  const std::string bytes = FromBase64(text);
  // Even an empty text has a vector and one block of padding, 32 bytes.
  if (bytes.size() < 2 * kBlock) throw CryptographicError("the enciphered text is too short");
  const std::string_view vector = std::string_view(bytes).substr(0, kBlock);
  std::string plain =
      Convert(std::string_view(bytes).substr(kBlock), key_, vector, Direction::Decrypt);
  // One wrong key in 256 happens to leave a valid end.
  if (!IsUtf8(plain)) throw CryptographicError("the text does not fit the key, or is damaged");
  // A leading UTF-8 byte order mark is not part of the result.
  if (plain.starts_with("\xEF\xBB\xBF")) plain.erase(0, 3);
  return plain;
}

std::unique_ptr<ICryptographer> CreateCryptographer(const CryptographerSettings& settings) {
  if (settings.type != CryptographerType::AES) return nullptr;
  // The length of the key is not checked here; a wrong one shows when the cipher is first used.
  return std::make_unique<AESCryptographer>(settings.key);
}

std::string ToBase64(std::string_view bytes) {
  // Four characters for each three bytes begun: 32 bytes give 11 groups, so 44 characters and the
  // zero, which the resize drops.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // OpenSSL adds a zero
  text.resize(EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size())));
  return text;
}

std::string FromBase64(std::string_view text) {
  const size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
  const std::string_view digits = text.substr(0, text.size() - padding);
  // OpenSSL skips blanks at both ends and takes padding for zeros wherever it stands.
  const bool isStrict = text.size() % 4 == 0 && digits.find_first_of("= \t\r\n-") == digits.npos;
  std::string bytes(text.size() / 4 * 3, '\0');
  if (!isStrict || (!text.empty() && EVP_DecodeBlock(Bytes(bytes), Bytes(text),
                                                     static_cast<int>(text.size())) < 0)) {
    throw FormatError("the text is not valid Base64");
  }
  // OpenSSL counts padding as zero bytes: "Zg==" decodes to three bytes, of which two are cut to
  // leave "f".
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string GetHash(std::string_view text, const std::string& kind) {
  const EVP_MD* digest = EVP_get_digestbyname(kind.c_str());
  std::string bytes(EVP_MAX_MD_SIZE, '\0');
  unsigned length = 0;
  // An unknown name gives a null digest, which is caught before EVP_Digest is called.
  if (!digest || !EVP_Digest(text.data(), text.size(), Bytes(bytes), &length, digest, nullptr)) {
    throw CryptographicError("there is no digest " + kind);
  }
  bytes.resize(length);
  return ToBase64(bytes);
}
