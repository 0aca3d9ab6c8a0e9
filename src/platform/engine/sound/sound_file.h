#pragma once

#include <memory>
#include <string>
#include <vector>

// The samples of one file.
class SoundFile {
 public:
  static std::shared_ptr<SoundFile> Open(const std::string& path);  // null: unreadable
  virtual ~SoundFile() = default;

  virtual int Channels() const = 0;  // 1 or 2
  virtual int Rate() const = 0;      // samples a second
  virtual double Length() const = 0;

  // The next so many seconds; less at the end, unless it begins again there.
  virtual std::vector<short> Read(double seconds, bool loops) = 0;
};
