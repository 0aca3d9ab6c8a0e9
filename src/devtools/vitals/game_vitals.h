#pragma once

// Measures how smoothly the game runs, and what it takes of the machine's memory.
class IGameVitalsManagerModel {
 public:
  virtual ~IGameVitalsManagerModel() = default;
  virtual int AverageBoardClosedFps() const = 0;
  virtual int AverageBoardOpenFps() const = 0;
  virtual float ReservedMemoryInMb() const = 0;
  virtual float AllocatedMemoryInMb() const = 0;

  virtual void SetBoardState(bool isOpen) = 0;
  virtual void HandleMapStarted() = 0;
  virtual void Continue() = 0;
  virtual void Stop() = 0;
};
