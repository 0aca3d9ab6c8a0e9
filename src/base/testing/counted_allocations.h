#pragma once

#include <cstdlib>
#include <new>

// Counts every `new` of the program. For one file of a benchmark: sanitizers bring their own.
static long allocations = 0;

void* operator new(std::size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
