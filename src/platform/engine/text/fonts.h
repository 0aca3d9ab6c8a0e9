#pragma once

#include <string>
#include <vector>

typedef struct _PangoFontMap PangoFontMap;

// Only the fonts of the game, so that a text is the same on every machine. UnloadFonts gives them
// back. Throws Error when there are none.
PangoFontMap* LoadFonts(const std::vector<std::string>& folders, const std::string& cacheFolder);
void UnloadFonts(PangoFontMap* fonts);
