/*
 * Plays a network of ads with the game's own cards. Each unit goes from empty through loading and
 * ready to showing and back to empty. Load and show requests take their outcome from nextAnswer
 * when they are made, and it reaches the listeners through the coroutine runner, after a delay
 * that may be zero. One screen serves all units, so isOnScreen_ lets only one ad be up at a time.
 */
#include "platform/services/own_ads.h"

#include <fmt/core.h>

#include <utility>

#include "base/error.h"

static constexpr double kSecondsToLoad = 1;
static constexpr double kSecondsWhenSlow = 8;

AdAnswer OwnAds::AnswerNamed(std::string_view name) {
  if (name.empty()) return AdAnswer::Ad;
  for (const EnumName& answer : EnumNames<AdAnswer>::all) {
    if (answer.name == name) return static_cast<AdAnswer>(answer.value);
  }
  throw ArgumentError(fmt::format("the network of ads has no answer \"{}\"", name));
}

std::string IAdScreen::NameOf(int ad) {
  // The names repeat after six: ad 7 is "torch", like ad 1.
  static constexpr const char* kNames[] = {"fish", "torch", "sock", "mattress", "agnes", "night"};
  return kNames[ad % std::size(kNames)];
}

OwnAds::~OwnAds() {
  // Before Close, which may call the callback given to Show: that must find its Ref empty and not
  // call End on an object that is being destroyed.
  EmptyRefs();
  if (isOnScreen_) screen_.Close();
}

static Routine CallAfter(double seconds, Ref<OwnAds> self, std::function<void()> answer) {
  co_await RealSeconds(seconds);
  // The answers capture a bare `this`, so they may run only while the Ref still holds.
  if (self) answer();
}

void OwnAds::Later(double seconds, std::function<void()> answer) {
  runner_.StartCoroutine(CallAfter(seconds, this, std::move(answer)));
}

AdAnswer OwnAds::TakeAnswer(bool isLoad) {
  const bool isForLoads = nextAnswer == AdAnswer::NoAd || nextAnswer == AdAnswer::FailedLoad;
  const bool isForShows = nextAnswer == AdAnswer::FailedShow || nextAnswer == AdAnswer::Silent;
  // An answer meant for the other kind of request stays in nextAnswer. After FailedShow is set, a
  // load gets an ordinary ad and the next show fails; Slow goes to whichever comes first.
  if (isLoad ? isForShows : isForLoads) return AdAnswer::Ad;
  return std::exchange(nextAnswer, AdAnswer::Ad);
}

void OwnAds::InitializeSdk() {
  if (start_ == AdAnswer::Silent) return;
  const double seconds = start_ == AdAnswer::Slow ? kSecondsWhenSlow : 0;
  // The other answers, such as NoAd, report a failed start; only Silent reports nothing.
  const bool isOpen = start_ == AdAnswer::Ad || start_ == AdAnswer::Slow;
  Later(seconds, [this, isOpen] { OnSdkInitialized.Raise(isOpen); });
}

void OwnAds::LoadRewardedAd(const std::string& adUnit) {
  UnitState& state = units_[adUnit];
  // A unit not seen before has just been added as empty. One that is loading, ready or showing
  // ignores the request.
  if (state != UnitState::Empty) return;
  state = UnitState::Loading;
  const AdAnswer answer = TakeAnswer(true);
  const double seconds = answer == AdAnswer::Slow ? kSecondsWhenSlow : kSecondsToLoad;
  Later(seconds, [=, this] { Load(adUnit, answer); });
}

void OwnAds::Load(const std::string& adUnit, AdAnswer answer) {
  const bool isLoaded = answer == AdAnswer::Ad || answer == AdAnswer::Slow;
  units_[adUnit] = isLoaded ? UnitState::Ready : UnitState::Empty;
  if (isLoaded) return OnAdLoaded.Raise(adUnit, InfoOf(adUnit));
  const bool isNone = answer == AdAnswer::NoAd;
  OnAdLoadFailed.Raise(adUnit,
                       isNone ? AdErrorInfo{"No fill", 204} : AdErrorInfo{"Network error", -1000});
}

bool OwnAds::IsRewardedAdReady(const std::string& adUnit) const {
  const auto unit = units_.find(adUnit);
  return unit != units_.end() && unit->second == UnitState::Ready;
}

void OwnAds::ShowRewardedAd(const std::string& adUnit) {
  if (!IsRewardedAdReady(adUnit)) {
    return Later(0, [=, this] { OnAdDisplayFailed.Raise(adUnit, {"Ad not ready", -24}); });
  }
  units_[adUnit] = UnitState::Showing;
  const AdAnswer answer = TakeAnswer(false);
  const int request = ++showRequests_;
  // `request` is a copy, showRequests_ is read when the wait is over. If request 1 is slow and
  // request 2 comes meanwhile, 1 no longer equals 2 and the first one fails.
  Later(answer == AdAnswer::Slow ? kSecondsWhenSlow : 0,
        [=, this] { Show(adUnit, request == showRequests_ ? answer : AdAnswer::FailedShow); });
}

void OwnAds::Show(const std::string& adUnit, AdAnswer answer) {
  if (answer == AdAnswer::Silent) {
    units_[adUnit] = UnitState::Empty;
    return;
  }
  if (answer == AdAnswer::FailedShow || isOnScreen_) {
    units_[adUnit] = UnitState::Empty;
    return OnAdDisplayFailed.Raise(adUnit, {"Display failed", -1});
  }
  // Set before the call, as the screen may close the card at once: End then clears it, and the
  // events for a displayed ad are left out below.
  isOnScreen_ = true;
  screen_.Show(shown_++, [self = Ref(this), adUnit](bool isWatched) {
    if (self) self->End(adUnit, isWatched);
  });
  if (!isOnScreen_) return;
  OnAdDisplayed.Raise(adUnit, InfoOf(adUnit));
  OnAdRevenuePaid.Raise(adUnit, InfoOf(adUnit));
}

// The reward comes when the card is gone: before, nobody would see it.
void OwnAds::End(const std::string& adUnit, bool isWatched) {
  isOnScreen_ = false;
  // Empty before the events, so that a listener can load the next ad straight away.
  units_[adUnit] = UnitState::Empty;
  if (isWatched) OnAdReceivedReward.Raise(adUnit, InfoOf(adUnit));
  OnAdHidden.Raise(adUnit, InfoOf(adUnit));
}

std::string OwnAds::DescribeUnits() const {
  static constexpr const char* kNames[] = {"empty", "loading", "ready", "showing"};
  std::string text;
  for (const auto& [unit, state] : units_) {
    if (!text.empty()) text += ", ";
    text += unit + ": " + kNames[static_cast<int>(state)];
  }
  return text;
}
