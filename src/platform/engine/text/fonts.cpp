/*
 * Builds a Pango font map over a Fontconfig setup of its own. LoadFonts writes the rules with the
 * cache folder in them, adds the font folders and hands the setup to a new map, which the caller
 * owns and returns through UnloadFonts.
 */
#include "platform/engine/text/fonts.h"

#include <fmt/core.h>
#include <fmt/ranges.h>
#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <filesystem>
#include <string_view>

#include "base/error.h"

namespace {

// Without a cache folder each start reads all fonts again. The rules slant fonts that have no
// italics of their own, and make the thin Chinese one heavier.
constexpr std::string_view kFontRules = R"(<?xml version="1.0"?>
<fontconfig>
  <cachedir{}>{}</cachedir>
  <match target="font">
    <test name="slant"><const>roman</const></test>
    <test target="pattern" name="slant" compare="not_eq"><const>roman</const></test>
    <edit name="matrix" mode="assign">
      <times>
        <name>matrix</name>
        <matrix><double>1</double><double>0.2</double><double>0</double><double>1</double></matrix>
      </times>
    </edit>
    <edit name="slant" mode="assign"><const>oblique</const></edit>
  </match>
  <match target="font">
    <test name="family"><string>ZCOOL KuaiLe</string></test>
    <test target="pattern" name="weight" compare="more_eq"><const>bold</const></test>
    <edit name="embolden" mode="assign"><bool>true</bool></edit>
  </match>
</fontconfig>)";

// Enough for text between tags, where quotes and closing brackets may stand as they are.
std::string EscapeXml(std::string_view text) {
  std::string escaped;
  for (const char c : text) {
    if (c == '&')
      escaped += "&amp;";
    else if (c == '<')
      escaped += "&lt;";
    else
      escaped += c;
  }
  return escaped;
}

}  // namespace

PangoFontMap* LoadFonts(const std::vector<std::string>& folders, const std::string& cacheFolder) {
  // Without a folder from the caller the cache goes below the user's cache directory. A given one
  // is made absolute, so that it does not depend on how Fontconfig takes a relative path.
  const std::string rules =
      cacheFolder.empty()
          ? fmt::format(kFontRules, " prefix=\"xdg\"", "duskward/fonts")
          : fmt::format(kFontRules, "", EscapeXml(std::filesystem::absolute(cacheFolder).string()));
  // Starts empty: the system's own setup is not loaded, which keeps its fonts out.
  FcConfig* config = FcConfigCreate();
  FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(rules.c_str()), FcTrue);
  for (const std::string& folder : folders) {
    // A missing folder is passed over; it is an error just when no folder yields a font.
    if (!std::filesystem::is_directory(folder)) continue;
    FcConfigAppFontAddDir(config, reinterpret_cast<const FcChar8*>(folder.c_str()));
  }
  const FcFontSet* fonts = FcConfigGetFonts(config, FcSetApplication);
  if (!fonts || fonts->nfont == 0) {
    // No map holds the setup yet, so it must be freed before the throw.
    FcConfigDestroy(config);
    throw Error(fmt::format("No fonts in {}", fmt::join(folders, ", ")));
  }
  // The FreeType kind is asked for by name, because the casts to a Fontconfig map need it and the
  // default kind differs between platforms.
  PangoFontMap* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
  pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), config);
  FcConfigDestroy(config);  // the map keeps its own reference
  return map;
}

void UnloadFonts(PangoFontMap* fonts) {
  pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(fonts), nullptr);  // its end would forget that
  g_object_unref(fonts);
}
