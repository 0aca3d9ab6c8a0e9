/*
 * Unpacks a zip archive held in memory into a map from path to content. minizip gets file
 * functions that work on a TextFile instead of the disk; Unzip then walks the entries, checks each
 * name before reading its content and charges the content to one shared allowance. Faults surface
 * as FormatError through Check.
 */
#include "toolkit/spare/zip.h"

#include <minizip/unzip.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "base/error.h"
#include "platform/storage/resources.h"

namespace {

// A text that the library reads like a file.
struct TextFile {
  std::string_view text;
  size_t place = 0;
};

long MoveTo(void*, void* stream, uLong offset, int origin) {
  auto& file = *static_cast<TextFile*>(stream);
  const size_t start = origin == ZLIB_FILEFUNC_SEEK_CUR   ? file.place
                       : origin == ZLIB_FILEFUNC_SEEK_END ? file.text.size()
                                                          : 0;
  // `start` never exceeds the size, so the subtraction cannot wrap, and `place` stays within the
  // text, which ReadOn relies on.
  if (offset > file.text.size() - start) return -1;
  file.place = start + offset;
  return 0;
}

uLong ReadOn(void*, void* stream, void* target, uLong size) {
  auto& file = *static_cast<TextFile*>(stream);
  const size_t count = std::min<size_t>(size, file.text.size() - file.place);
  std::memcpy(target, file.text.data() + file.place, count);
  file.place += count;
  return count;
}

zlib_filefunc_def ReaderOf(TextFile& file) {
  zlib_filefunc_def reader = {};
  reader.opaque = &file;
  // Nothing is opened: the TextFile itself is handed back as the stream that the other functions
  // receive.
  reader.zopen_file = [](void* opaque, const char*, int) { return opaque; };
  reader.zread_file = &ReadOn;
  reader.ztell_file = [](void*, void* stream) {
    return static_cast<long>(static_cast<TextFile*>(stream)->place);
  };
  reader.zseek_file = &MoveTo;
  reader.zclose_file = [](void*, void*) { return 0; };
  reader.zerror_file = [](void*, void*) { return 0; };
  return reader;
}

void Check(bool isSound, const char* fault) {
  if (!isSound) throw FormatError(std::string("the archive ") + fault);
}

std::string CurrentName(unzFile archive) {
  char name[1024] = {};
  unz_file_info info = {};
  const int result =
      unzGetCurrentFileInfo(archive, &info, name, sizeof(name), nullptr, 0, nullptr, 0);
  // minizip cuts a name that does not fit the buffer, so a longer one is refused rather than used
  // in part.
  Check(result == UNZ_OK && info.size_filename < sizeof(name), "is damaged");
  return name;
}

// What the archive says about lengths is not relied on.
std::string ReadCurrent(unzFile archive, size_t longest) {
  Check(unzOpenCurrentFile(archive) == UNZ_OK, "is damaged");
  std::string content;
  char buffer[16384];
  int count = 0;
  while ((count = unzReadCurrentFile(archive, buffer, sizeof(buffer))) > 0) {
    // Checked before appending, so `content` never grows past `longest` and the difference cannot
    // wrap.
    Check(static_cast<size_t>(count) <= longest - content.size(), "is too long");
    content.append(buffer, count);
  }
  // A negative count is a read error; closing after a full read reports a checksum that does not
  // match.
  Check(unzCloseCurrentFile(archive) == UNZ_OK && count == 0, "is damaged");
  return content;
}

}  // namespace

FilesByName Unzip(std::string_view archive, size_t longestTotal) {
  // Declared before the handle, because minizip reads through it until the handle is closed.
  TextFile file{archive};
  zlib_filefunc_def reader = ReaderOf(file);
  const std::unique_ptr<void, decltype(&unzClose)> opened(unzOpen2("", &reader), &unzClose);
  Check(opened != nullptr, "is none");

  FilesByName files;
  size_t left = longestTotal;
  int result = unzGoToFirstFile(opened.get());
  for (; result == UNZ_OK; result = unzGoToNextFile(opened.get())) {
    const std::string name = CurrentName(opened.get());
    if (name.ends_with('/')) continue;  // a folder
    Check(IsResourceName(name), "has a file with a forbidden name");
    // With 100 bytes allowed and a first file of 60, the next may have 40.
    std::string content = ReadCurrent(opened.get(), left);
    left -= content.size();
    // A repeated name replaces the earlier content, though both count toward the total.
    files[name] = std::move(content);
  }
  Check(result == UNZ_END_OF_LIST_OF_FILE, "is damaged");
  return files;
}
