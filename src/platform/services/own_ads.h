#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "base/coroutine_runner.h"
#include "base/enum_names.h"
#include "platform/services/ad_network.h"

// Where the game shows its own ads.
class IAdScreen {
 public:
  virtual ~IAdScreen() = default;

  static std::string NameOf(int ad);  // any number will do: they come in turn

  using OnClosed = std::function<void(bool isWatched)>;  // called once
  virtual void Show(int ad, OnClosed onClosed) = 0;
  virtual void ShowPoster(int ad) = 0;  // only to be read
  virtual void Close() = 0;             // as if the player had left early

  Event<> OnWatched;  // he may close it now, and is owed his reward
};

// What happens to a request. Loads know no failed show, shows no failed load: these wait for
// theirs.
enum class AdAnswer { Ad, NoAd, FailedLoad, FailedShow, Slow, Silent };
template <>
struct EnumNames<AdAnswer> {
  using enum AdAnswer;
  static constexpr EnumName all[] = {
      {"Ad", Ad},     {"NoAd", NoAd},    {"FailedLoad", FailedLoad}, {"FailedShow", FailedShow},
      {"Slow", Slow}, {"Silent", Silent}};
};

// Ads for things from the game, which pay nothing. It needs no connection and no key.
class OwnAds : public IMaxSDK, public Referable {
 public:
  // `start` is its answer to the first call, which opens it.
  OwnAds(ICoroutineRunner& runner, IAdScreen& screen, AdAnswer start = AdAnswer::Ad)
      : runner_(runner), screen_(screen), start_(start) {}
  ~OwnAds() override;

  static AdAnswer AnswerNamed(std::string_view name);  // "": an ad

  void SetSdkKey(const std::string&) override {}
  void SetUserId(const std::string&) override {}
  void InitializeSdk() override;
  void LoadRewardedAd(const std::string& adUnit) override;
  bool IsRewardedAdReady(const std::string& adUnit) const override;
  void ShowRewardedAd(const std::string& adUnit) override;
  void SetCreativeDebuggerEnabled(bool) override {}
  void TrackEvent(const std::string&, const OrderedMap<std::string, std::string>&) override {}
  UserGeography CurrentUserGeography() const override { return UserGeography::Unknown; }
  int GdprApplies() const override { return -1; }  // it has no form

  // For the debug panel and tests.
  AdAnswer nextAnswer = AdAnswer::Ad;
  std::string DescribeUnits() const;

 private:
  enum class UnitState { Empty, Loading, Ready, Showing };

  void Later(double seconds, std::function<void()> answer);
  AdAnswer TakeAnswer(bool isLoad);
  void Load(const std::string& adUnit, AdAnswer answer);
  void Show(const std::string& adUnit, AdAnswer answer);
  void End(const std::string& adUnit, bool isWatched);
  static AdInfo InfoOf(const std::string& adUnit) { return {adUnit, 0, "Duskward", ""}; }

  ICoroutineRunner& runner_;
  IAdScreen& screen_;
  AdAnswer start_;
  std::map<std::string, UnitState> units_;
  int shown_ = 0;
  int showRequests_ = 0;  // the last one counts: who asks again has given up the others
  bool isOnScreen_ = false;
};
