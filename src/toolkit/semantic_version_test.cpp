/*
 * Checks how versions compare and which texts can be read as one.
 */
#include "toolkit/semantic_version.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(SemanticVersion, OrdersByNumbersNotByText) {
  // As text, "1.10.0" would come before "1.9.5".
  EXPECT_GT(SemanticVersion("1.10.0"), SemanticVersion("1.9.5"));
  EXPECT_GT(SemanticVersion(2, 0, 0), SemanticVersion(1, 99, 99));
  EXPECT_LT(SemanticVersion(1, 2, 3), SemanticVersion(1, 2, 4));
}

TEST(SemanticVersion, ReadsTextStrictly) {
  const struct {
    const char* text;
    SemanticVersion version;
  } cases[] = {{"", {}},
               {"0.0.0", SemanticVersion::ZeroVersion},
               {" 1.2.3", {1, 2, 3}},
               {"+1. 2.3 ", {1, 2, 3}},
               {"1.2.3.4", {1, 2, 3}},
               {"1.2.3.beta", {1, 2, 3}},
               {"-1.2.3", {-1, 2, 3}}};
  // Spaces around a number and a leading sign are accepted, and whatever follows a third dot is
  // dropped.
  for (const auto& [text, version] : cases) EXPECT_EQ(SemanticVersion(text), version) << text;
  EXPECT_EQ(SemanticVersion("+1. 30.0").ToString(), "1.30.0");

  // Among these are missing or empty pieces, a doubled sign and a number too large for an int.
  for (const char* text :
       {"1", "1.2", "1.2.", "1.2.x", "1.2.3-beta", "1..3", ".", " ", "1.2.3000000000", "+-1.2.3"}) {
    try {
      SemanticVersion{text};
      ADD_FAILURE() << text;
    } catch (const FormatError& error) {
      EXPECT_EQ(error.what(), std::string("Invalid version format. ") + text);
    }
  }
}
