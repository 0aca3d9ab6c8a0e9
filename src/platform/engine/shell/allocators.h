#pragma once

// Pictures are blocks of megabytes that come and go, for which the allocators of the process are
// not tuned by themselves. May be called again.
void FitAllocatorsToPictures();
// A driver takes and frees megabytes in each frame: they must not go back to the system each time.
void FitAllocatorsToGraphicsCard();
