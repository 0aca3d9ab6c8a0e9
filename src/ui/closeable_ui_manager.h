#pragma once

#include <limits>
#include <string_view>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "ui/ui_hold.h"

class IAnalyticsManager;
class ICloseable;
class Input;

// The stack of open screens; the last one is on top. Screens put themselves on it when they are
// shown, and the back key closes the one in front, unless fingers don't reach it either.
class ICloseableUIManager : public Referable {
 public:
  virtual ~ICloseableUIManager() = default;

  virtual const std::vector<ICloseable*>& Closeables() const = 0;
  bool AnyCloseableOpen() const { return !Closeables().empty(); }
  int OpenCloseableCount() const { return static_cast<int>(Closeables().size()); }
  // The one in front: mostly the last, but an event's window may open behind the settings.
  ICloseable* CurrentOpen() const;
  virtual bool IsFrontCovered() const = 0;  // by a reward's card, say, that takes all touches

  // One flag for all: the last writer wins.
  virtual bool HandleBackButton() const = 0;
  virtual void SetHandleBackButton(bool handles) = 0;
  // Keeps the key off whatever becomes of that flag.
  [[nodiscard]] UIHold HoldBackButton();
  bool IsBackButtonHeld() const { return backButtonHolds_ > 0; }

  virtual void Open(ICloseable& screen) = 0;
  virtual void Close() = 0;  // the one in front, as the back key does
  virtual void Close(ICloseable& screen, bool closeEverythingOnTop) = 0;
  virtual void CloseAll() = 0;                  // until one refuses
  virtual bool Forget(ICloseable& screen) = 0;  // a destroyed one; false: it was not there

  // These ask each screen from the top to close in its own way, until one stays: before a story
  // act or a flight of the camera.
  void CloseScreens() { CloseScreensAbove({}); }
  void CloseScreensAbove(std::string_view uiId);  // "board" leaves the board open

  Event<> OnOpened;
  Event<> OnClosed;      // after each run, also when the first screen refused
  Event<> OnEmptyClose;  // the back key has found nothing to close

 private:
  int backButtonHolds_ = 0;
};

class CloseableUIManager : public ICloseableUIManager {
 public:
  CloseableUIManager(Input& input, IAnalyticsManager& analytics);

  const std::vector<ICloseable*>& Closeables() const override { return closeables_; }
  bool IsFrontCovered() const override;
  bool HandleBackButton() const override { return handlesBackButton_; }
  void SetHandleBackButton(bool handles) override { handlesBackButton_ = handles; }

  void Open(ICloseable& screen) override;
  void Close() override;
  void Close(ICloseable& screen, bool closeEverythingOnTop) override;
  void CloseAll() override;
  bool Forget(ICloseable& screen) override;

  void End();  // the screens that go with the game tell nobody

 private:
  static constexpr int kEveryLayer = std::numeric_limits<int>::min();
  static constexpr int kNoLayer = std::numeric_limits<int>::max();

  bool IsOnStack(const ICloseable& screen) const;
  bool IsWaiting(const ICloseable& screen) const;
  // The target last; before it those that are younger, from this layer upwards.
  void DoClose(ICloseable& target, int lowestLayer);
  bool CloseOne(ICloseable& screen);

  const Input& input_;
  IAnalyticsManager& analytics_;
  std::vector<ICloseable*> closeables_;
  std::vector<ICloseable*> waiting_;  // opened while others were closing
  int closeRuns_ = 0;                 // under way: a close handler may close others
  bool handlesBackButton_ = true;
  Subscription backKey_;
};
