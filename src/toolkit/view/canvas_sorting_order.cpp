/*
 * Turns the table of canvas layers from JSON into numbers and back, so that the templates using it
 * need no JSON themselves. Reading and writing share one member name, so written text can be
 * parsed again.
 */
#include "toolkit/view/canvas_sorting_order.h"

#include <boost/json.hpp>

#include "base/error.h"
#include "base/log.h"
#include "platform/storage/resources.h"

namespace {

constexpr const char* kCanvasOrderFile = "UI/CanvasSortingOrderSettings.json";
constexpr const char* kCanvasOrderMember = "serializedEntries";

}  // namespace

std::vector<int> ReadCanvasOrder(const Resources& resources) {
  const std::optional<std::string> text = resources.Read(kCanvasOrderFile);
  if (!text) throw InvalidOperationError(std::string("there is no ") + kCanvasOrderFile);
  return ParseCanvasOrder(*text);
}

std::vector<int> ParseCanvasOrder(std::string_view text) {
  try {
    // A wrong shape, such as a list at the top or a word among the numbers, throws in here and
    // leaves as a FormatError naming the file.
    return boost::json::value_to<std::vector<int>>(
        boost::json::parse(text).as_object().at(kCanvasOrderMember));
  } catch (const std::exception& error) {
    throw FormatError(std::string(kCanvasOrderFile) + ": " + error.what());
  }
}

std::string WriteCanvasOrder(const std::vector<int>& serializedEntries) {
  return boost::json::serialize(
      boost::json::object{{kCanvasOrderMember, boost::json::value_from(serializedEntries)}});
}

void LogMissingCanvas(const std::string& name) {
  // Logged but not thrown, so the caller can go on with order 0.
  const ArgumentError error("Canvas Id not found. CanvasId: " + name);
  LogException(std::make_exception_ptr(error), "canvas order");
}
