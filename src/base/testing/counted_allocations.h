#pragma once

#include <cstdlib>
#include <new>

// Counts every `new` of the program. Only for benchmarks: sanitizers bring their own. Weak, so that
// several files of one program may include it.
inline long allocations = 0;

[[gnu::weak]] void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::weak]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::weak]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
