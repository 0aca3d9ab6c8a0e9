/*
 * Writes the pictures of a board to a folder and draws them again with nothing but SDL.
 * SaveBareBoard stores each distinct texture as a numbered WebP file and each stroke as a record
 * in a file named list. ShowSavedBareBoard reads the records in the same order, so later pictures
 * cover earlier ones as before. The two share the layout of SavedPicture and the naming in
 * PictureFile, so a change to either must suit both.
 */
#include "board_screen/testing/bare_board.h"

#include <SDL.h>
#include <webp/encode.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "base/error.h"
#include "platform/engine/drawing/painter_pixels.h"

namespace {

// Goes to disk as raw bytes and comes back the same way, so it may hold plain numbers but no
// pointers or strings. A change of its fields makes folders saved earlier unreadable.
struct SavedPicture {
  int texture = 0;
  int alpha = 0;
  SDL_Rect source = {};
  SDL_Rect place = {};
};

// Fractions are cut off, not rounded: an x of 10.7 becomes 10.
SDL_Rect PlaceOfStroke(const Stroke& stroke) {
  const Rect& area = stroke.area;
  return {static_cast<int>(area.x), static_cast<int>(area.y), static_cast<int>(area.width),
          static_cast<int>(area.height)};
}

std::string PictureFile(const std::string& folder, int number) {
  return folder + "/" + std::to_string(number) + ".webp";
}

// SDL reads pixels back from a render target, not from just any texture, so the texture is first
// drawn into a target of its own size.
void SaveTexture(SDL_Renderer* renderer, SDL_Texture* texture, const std::string& file) {
  int width = 0, height = 0;
  SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
  SDL_Texture* copy = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888,
                                        SDL_TEXTUREACCESS_TARGET, width, height);
  SDL_SetRenderTarget(renderer, copy);
  // Without blending the transparent pixels arrive unchanged instead of being mixed with what the
  // target held. Full alpha keeps the opacity of a single stroke out of the file; that is saved in
  // its record.
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
  SDL_SetTextureAlphaMod(texture, 255);
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_RenderCopy(renderer, texture, nullptr, nullptr);
  std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * height);
  SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, pixels.data(), width * 4);
  SDL_SetRenderTarget(renderer, nullptr);
  SDL_DestroyTexture(copy);

  std::uint8_t* encoded = nullptr;
  // ARGB8888 is a packed 32-bit format, which lies in memory as B, G, R, A on a little-endian
  // machine, the order this encoder takes. The encoder allocates the result, so WebPFree has to
  // release it.
  const std::size_t size = WebPEncodeLosslessBGRA(reinterpret_cast<std::uint8_t*>(pixels.data()),
                                                  width, height, width * 4, &encoded);
  std::ofstream(file, std::ios::binary)
      .write(reinterpret_cast<char*>(encoded), static_cast<std::streamsize>(size));
  WebPFree(encoded);
}

SDL_Texture* LoadTexture(SDL_Renderer* renderer, const std::string& file) {
  const Pixels pixels = ReadWebp(file);
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888,
                                           SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
  SDL_UpdateTexture(texture, nullptr, pixels.data.data(), pixels.width * 4);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  return texture;
}

}  // namespace

void SaveBareBoard(SDL_Renderer* renderer, const std::vector<Stroke>& pictures,
                   const std::string& folder) {
  std::filesystem::create_directories(folder);
  std::ofstream list(folder + "/list", std::ios::binary);
  std::map<SDL_Texture*, int> numbers;
  for (const Stroke& stroke : pictures) {
    // The size before the insertion is the new number. Textures A, B, A get 0, 1, 0, and only two
    // files are written.
    const auto [known, isNew] = numbers.emplace(stroke.texture, std::ssize(numbers));
    if (isNew) SaveTexture(renderer, stroke.texture, PictureFile(folder, known->second));
    const auto [x, y, width, height] = stroke.source;
    const SavedPicture saved{
        known->second, stroke.color[3], {x, y, width, height}, PlaceOfStroke(stroke)};
    list.write(reinterpret_cast<const char*>(&saved), sizeof saved);
  }
}

void ShowSavedBareBoard(const std::string& folder) {
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 1080, 1920, 32, SDL_PIXELFORMAT_RGB888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  std::ifstream list(folder + "/list", std::ios::binary);
  if (!renderer || !list) throw Error("Nothing to compare with in " + folder);
  std::map<int, SDL_Texture*> textures;
  // A read that finds less than a whole record fails and ends the loop.
  for (SavedPicture saved; list.read(reinterpret_cast<char*>(&saved), sizeof saved);) {
    // A new entry in the map starts as null, so each file is loaded once, at its first use.
    SDL_Texture*& texture = textures[saved.texture];
    if (!texture) texture = LoadTexture(renderer, PictureFile(folder, saved.texture));
    // Strokes can share a texture, so the alpha is set again before each copy.
    SDL_SetTextureAlphaMod(texture, static_cast<std::uint8_t>(saved.alpha));
    SDL_RenderCopy(renderer, texture, &saved.source, &saved.place);
  }
  SDL_RenderPresent(renderer);
}
