/*
 * Loads an XML file and keeps its text beside the parsed document, so that offsets from pugixml
 * can be turned into places of the form name:line.
 */
#pragma once

#include <algorithm>
#include <pugixml.hpp>

#include "../text_files.h"
#include "content.h"

// A template, clip or style sheet whose elements know their lines.
class XmlFile {
 public:
  XmlFile(const Content& content, std::string name)
      : name_(std::move(name)),
        text_(ReadText(content.Path(name_))),
        result_(document_.load_string(text_.c_str())) {}

  void ReportIfBroken(Content& content) const {
    if (!result_) content.Report(Place(result_.offset), result_.description());
  }

  void ForEachAttribute(const auto& visit) const {  // with place, name and value
    for (const pugi::xpath_node& found : document_.select_nodes("//*")) {
      const std::string where = Place(found.node().offset_debug());
      for (const pugi::xml_attribute& attribute : found.node().attributes()) {
        visit(where, attribute.name(), attribute.value());
      }
    }
  }

 private:
  std::string Place(ptrdiff_t offset) const {
    return name_ + ":" + std::to_string(1 + std::count(&text_[0], &text_[offset], '\n'));
  }

  // Members are initialised in this order, and each needs the ones before it: result_ comes from
  // loading text_ into document_.
  std::string name_;
  std::string text_;
  pugi::xml_document document_;
  pugi::xml_parse_result result_;
};
