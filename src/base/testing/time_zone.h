#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

// The machine stands in another time zone while this lives: "Europe/Berlin", "UTC".
class TestTimeZone {
 public:
  explicit TestTimeZone(const char* name) {
    if (const char* old = std::getenv("TZ")) old_ = old;
    setenv("TZ", name, 1);
    tzset();
  }
  ~TestTimeZone() {
    old_ ? setenv("TZ", old_->c_str(), 1) : unsetenv("TZ");
    tzset();
  }
  TestTimeZone(const TestTimeZone&) = delete;
  TestTimeZone& operator=(const TestTimeZone&) = delete;

 private:
  std::optional<std::string> old_;
};
