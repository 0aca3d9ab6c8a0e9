#include "platform/engine/shell/allocators.h"

#include <SDL.h>
#include <malloc.h>
#include <sys/mman.h>

#include <cstdlib>

namespace {

constexpr std::size_t kHugePage = 2 << 20;

// Much of what a new picture costs is the system handing out its memory, page by small page.
void* AllocateInHugePages(std::size_t bytes) {
  if (bytes < kHugePage) return std::malloc(bytes);
  void* block = nullptr;
  if (posix_memalign(&block, kHugePage, bytes) != 0) return nullptr;
  madvise(block, bytes - bytes % kHugePage, MADV_HUGEPAGE);
  return block;
}

}  // namespace

void FitAllocatorsToPictures() {
  if (SDL_GetNumAllocations() == 0) {
    SDL_SetMemoryFunctions(AllocateInHugePages, std::calloc, std::realloc, std::free);
  }
#ifdef __GLIBC__
  // Else a freed picture is kept for later, once for each thread that has decoded one.
  mallopt(M_MMAP_THRESHOLD, 512 << 10);
  mallopt(M_TRIM_THRESHOLD, 1 << 20);
#endif
}

void FitAllocatorsToGraphicsCard() {
#ifdef __GLIBC__
  mallopt(M_TRIM_THRESHOLD, 16 << 20);
#endif
}
