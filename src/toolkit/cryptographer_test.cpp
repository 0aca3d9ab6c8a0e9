/*
 * Checks the cipher, the Base64 and digest functions and the gzip functions, with good input,
 * damaged input and limits. Most cipher tests make their input with the shared kCipher, while one
 * reads a fixed text to pin down the stored format. The last test sends a small record with a
 * version, a map and a derived type through JSON and the cipher and back.
 */
#include "toolkit/cryptographer.h"

#include <gtest/gtest.h>

#include "base/json.h"
#include "base/json_text.h"
#include "toolkit/compression.h"

namespace {
const AESCryptographer kCipher("0123456789abcdef0123456789abcdef");
}

TEST(Cryptographer, GivesBackEveryText) {
  // The lengths follow from vector, padding and Base64. Sixteen letters need a whole extra block
  // of padding: 16 + 32 = 48 bytes, or 64 characters. The greeting has 12 bytes in UTF-8, so one
  // block is enough: 32 bytes, or 44 characters.
  const std::pair<std::string, size_t> cases[] = {
      {"", 44}, {"sixteen letters!", 64}, {"grüße 😀", 44}, {std::string(100000, 'x'), 133376}};
  for (const auto& [text, length] : cases) {
    const std::string first = kCipher.Encrypt(text);
    EXPECT_EQ(first.size(), length);
    // The vector is fresh for each call, so the same text never looks the same twice here.
    EXPECT_NE(first, kCipher.Encrypt(text));
    EXPECT_EQ(kCipher.Decrypt(first), text);
  }
}

// Saves of players must stay readable for ever.
TEST(Cryptographer, ReadsWhatWasWrittenBefore) {
  // A change of cipher mode, layout or encoding would pass the round trips above, but not this.
  EXPECT_EQ(kCipher.Decrypt("YWJjZGVmZ2hpamtsbW5vcPIMQ41c5PPknENNYY9llGo="), "{\"model\":{}}");
}

TEST(Cryptographer, RefusesWhatItCannotRead) {
  // These 29 bytes fill two blocks; with the vector that is 48 bytes, or 64 characters without
  // padding.
  const std::string text = kCipher.Encrypt("a text of more than one block");
  EXPECT_THROW(kCipher.Decrypt("not base64!"), FormatError);
  // 63 characters are not a multiple of four, so Base64 refuses them before the cipher is asked.
  EXPECT_THROW(kCipher.Decrypt(text.substr(1)), FormatError);
  EXPECT_THROW(kCipher.Decrypt(""), CryptographicError);
  // 24 characters are 18 bytes, less than a vector and a block.
  EXPECT_THROW(kCipher.Decrypt(text.substr(0, 24)), CryptographicError);
  // 60 characters are 45 bytes, which leaves 29 after the vector: no whole number of blocks, so
  // the final step fails.
  EXPECT_THROW(kCipher.Decrypt(text.substr(0, 60)), CryptographicError);
  EXPECT_THROW(AESCryptographer("another key of thirty-two bytes!").Decrypt(text),
               CryptographicError);
  EXPECT_THROW(AESCryptographer("short").Encrypt("x"), CryptographicError);
}

TEST(Cryptographer, IsChosenBySettings) {
  // The JSON names no type, so the field keeps its zero value, which is AES.
  const auto settings =
      FromJson<CryptographerSettings>(R"({"key":"0123456789abcdef0123456789abcdef"})");
  EXPECT_EQ(CreateCryptographer(settings)->Decrypt(kCipher.Encrypt("x")), "x");
  EXPECT_EQ(CreateCryptographer({settings.key, CryptographerType::None}), nullptr);
}

TEST(Cryptographer, Base64AndDigestAreTheUsualOnes) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xFF", "+/8="}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  // Wrong lengths, padding in the wrong place, blanks, and a character outside the usual alphabet.
  for (const char* text : {"Zg=", "Zg", "Z===", "====", " Zm9", "Zm9v\n", "Zg==Zg==", "Zm_v"}) {
    EXPECT_THROW(FromBase64(text), FormatError) << text;
  }
  EXPECT_EQ(GetMD5Hash("abc"), "kAFQmDzST7DWlj99KOF/cg==");
  EXPECT_EQ(GetHash("abc", "SHA256"), "ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=");
  EXPECT_THROW(GetHash("abc", "nonsense"), CryptographicError);
}

TEST(Compression, GivesBackTheTextWithinLimits) {
  const std::string text(100'000, 'x');
  const std::string gzip = Compress(text);
  EXPECT_EQ(Decompress(gzip), text);
  // A text exactly as long as the limit is accepted; one byte less of room is refused.
  EXPECT_EQ(Decompress(gzip, text.size()), text);
  EXPECT_THROW(Decompress(gzip, text.size() - 1), FormatError);
  EXPECT_EQ(Decompress(Compress("")), "");

  std::string damaged = gzip;
  // The last eight bytes of gzip data are four of check sum and four of length, so the sixth from
  // the end lies in the sum.
  damaged[damaged.size() - 6] ^= 1;  // the check sum
  for (const std::string& each : {damaged, gzip.substr(0, 15), std::string("{}"), std::string()}) {
    EXPECT_THROW(Decompress(each), FormatError);
  }
}

struct SavedVersion {
  int major = {};
  int minor = {};
  bool operator==(const SavedVersion&) const = default;
};
// Writes a version as one JSON text, such as "1.30". The parts are read as two whole numbers, so
// the minor version is 30 and not a fraction.
template <>
struct JsonText<SavedVersion> {
  static std::string Write(const SavedVersion& version) {
    return std::to_string(version.major) + "." + std::to_string(version.minor);
  }
  static SavedVersion Read(std::string_view text) {
    const size_t point = text.find('.');
    if (point == text.npos) throw FormatError("Invalid version format. " + std::string(text));
    return {std::stoi(std::string(text.substr(0, point))),
            std::stoi(std::string(text.substr(point + 1)))};
  }
};

struct SavedEvent {
  int id = {};

  virtual ~SavedEvent() = default;
  bool operator==(const SavedEvent&) const = default;
  static constexpr auto fields = Fields(Field{"id", &SavedEvent::id});
};
struct SavedRace : SavedEvent {
  std::vector<int> places = {};

  bool operator==(const SavedRace&) const = default;
  // Starts with the fields of the base, so that id is listed as well.
  static constexpr auto fields = Fields(SavedEvent::fields, Field{"places", &SavedRace::places});
};
// The pointer is never read; its type alone selects this overload.
const JsonKinds& KindsOf(const SavedEvent*) {
  static constexpr JsonKind kinds[] = {JsonKind::Of<SavedEvent, SavedRace>("SavedRace")};
  static constexpr JsonKinds table = {kinds};
  return table;
}

struct SavedGame {
  SavedVersion version = {};
  OrderedMap<int, OneOf<SavedEvent>> events = {};

  bool operator==(const SavedGame&) const = default;
  static constexpr auto fields =
      Fields(Field{"version", &SavedGame::version}, Field{"events", &SavedGame::events});
};

TEST(Cryptographer, ASavedRecordSurvivesTheWholeWay) {
  SavedRace race;
  race.id = 9;
  race.places = {3, 1, 2};
  // One event is a SavedRace and one a plain SavedEvent, so both a derived and a base record make
  // the trip.
  SavedGame game = {{1, 30}, {{7, race}, {2, SavedEvent{}}}};

  const std::string file = kCipher.Encrypt(ToJson(game));
  EXPECT_EQ(file.find("version"), file.npos);
  EXPECT_EQ(FromJson<SavedGame>(kCipher.Decrypt(file)), game);
}
