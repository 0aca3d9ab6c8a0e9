/*
 * Turns texts into gzip data and back with zlib. Compress does its work in one step, in a buffer
 * sized for the worst case. Decompress cannot know the length of the result, so it lets an
 * Inflater fill a string that grows until the stream ends or the limit is passed.
 */
#include "toolkit/compression.h"

#include <zlib.h>

#include <algorithm>
#include <climits>

#include "base/error.h"

namespace {
// Adding 16 to the window bits makes zlib write and expect a gzip header and trailer instead of
// its own.
constexpr int kGzipFormat = MAX_WBITS + 16;

Bytef* GzipBytes(std::string_view text) {
  return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

class Inflater {
 public:
  explicit Inflater(std::string_view gzip) {
    stream_.next_in = GzipBytes(gzip);
    stream_.avail_in = static_cast<uInt>(gzip.size());
    if (inflateInit2(&stream_, kGzipFormat) != Z_OK) throw Error("zlib cannot start");
  }
  ~Inflater() { inflateEnd(&stream_); }
  // A copy would share the zlib state, and both destructors would end it.
  Inflater(const Inflater&) = delete;

  // Fills the room from `begin` on. True when the data has ended.
  bool Fill(std::string& text, size_t begin) {
    stream_.next_out = GzipBytes(text) + begin;
    stream_.avail_out = static_cast<uInt>(text.size() - begin);
    const int result = inflate(&stream_, Z_NO_FLUSH);
    // Data that stops early lands here too: with no input left, inflate makes no progress and
    // returns Z_BUF_ERROR.
    if (result != Z_OK && result != Z_STREAM_END) throw FormatError("damaged gzip data");
    return result == Z_STREAM_END;
  }
  size_t Size() const { return stream_.total_out; }

 private:
  z_stream stream_ = {};
};
}  // namespace

std::string Compress(std::string_view text) {
  // zlib counts input in a uInt, so a larger size would be cut by the casts below.
  if (text.size() > INT_MAX) throw ArgumentError("the text is too large to be compressed");
  z_stream stream = {};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipFormat, 8,
                   Z_DEFAULT_STRATEGY) != Z_OK) {
    throw Error("zlib cannot start");
  }
  std::string gzip(deflateBound(&stream, text.size()), '\0');
  stream.next_in = GzipBytes(text);
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = GzipBytes(gzip);
  stream.avail_out = static_cast<uInt>(gzip.size());
  deflate(&stream, Z_FINISH);  // with room for the bound it takes one step
  gzip.resize(stream.total_out);
  deflateEnd(&stream);
  return gzip;
}

std::string Decompress(std::string_view gzip, size_t largestText) {
  if (gzip.size() > INT_MAX) throw FormatError("the gzip data is too large");
  Inflater inflater(gzip);
  // The one byte beyond the limit tells a text that just fits from one that is too long: with a
  // limit of 100000 the room ends at 100001, and filling it is an error.
  std::string text(std::min(gzip.size() * 4 + 256, largestText + 1), '\0');
  bool isOver = false;
  while (!isOver) {
    isOver = inflater.Fill(text, inflater.Size());
    if (inflater.Size() > largestText) throw FormatError("the gzip data is too large");
    if (inflater.Size() == text.size()) text.resize(std::min(text.size() * 2, largestText + 1));
  }
  text.resize(inflater.Size());
  return text;
}
