#pragma once

// Pictures are blocks of megabytes that come and go, for which the allocators of the process are
// not tuned by themselves. May be called again.
void FitAllocatorsToPictures();
