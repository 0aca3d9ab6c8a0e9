#pragma once

// Measures how smoothly the game runs.
class IGameVitalsManagerModel {
 public:
  virtual ~IGameVitalsManagerModel() = default;
  virtual int AverageBoardClosedFps() const = 0;
  virtual int AverageBoardOpenFps() const = 0;
  virtual float ReservedMemoryInMb() const = 0;
  virtual float AllocatedMemoryInMb() const = 0;
};
