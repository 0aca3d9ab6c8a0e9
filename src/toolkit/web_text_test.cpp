/*
 * Checks the page test, the mail link and the length reader at their edges.
 */
#include "toolkit/web_text.h"

#include <gtest/gtest.h>

#include "base/error.h"

TEST(WebText, KnowsAPageByItsBeginning) {
  for (const char* page : {"https://a.org", "http://a.org/b"}) EXPECT_TRUE(IsWebPage(page)) << page;
  // The d in httpd and the leading space show that the beginning must match exactly.
  for (const char* other : {"", "a.org", "httpd://a.org", "mailto:a@b.org", " https://a.org"}) {
    EXPECT_FALSE(IsWebPage(other)) << other;
  }
}

TEST(WebText, EscapesMailsAndReadsLengths) {
  EXPECT_EQ(GetEmailString("a@b.org", "[Duskward] Error", "1+1\n\u00FC&x"),
            "mailto:a@b.org?subject=%5BDuskward%5D%20Error&body=1%2B1%0A%C3%BC%26x");
  EXPECT_EQ(GetIncomingBytesLength(""), 0u);
  EXPECT_EQ(GetIncomingBytesLength("18446744073709551615"), 18446744073709551615u);
  // The last one is 2^64, one more than the type can hold.
  for (const char* wrong : {"12x", "-1", "18446744073709551616"}) {
    EXPECT_THROW(GetIncomingBytesLength(wrong), FormatError) << wrong;
  }
}
