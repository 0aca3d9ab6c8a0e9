#pragma once

#include <string>

class BoardItemDatabase;
struct CardPackDatabase;
struct CurrencySpriteDatabase;
struct EnergySpriteDatabase;
struct ExperienceSpriteDatabase;
struct GenericRewardSettings;

// The pictures of rewards, for screens that say no amounts: a bucket of gems is more than a
// handful.
class RewardSprites {
 public:
  RewardSprites(const CurrencySpriteDatabase& currencies, const EnergySpriteDatabase& energy,
                const ExperienceSpriteDatabase& experience, const BoardItemDatabase& items,
                const CardPackDatabase& packs)
      : currencies_(currencies),
        energy_(energy),
        experience_(experience),
        items_(items),
        packs_(packs) {}

  std::string GetRewardSprite(const GenericRewardSettings& reward) const;  // empty: it has none

 private:
  const CurrencySpriteDatabase& currencies_;
  const EnergySpriteDatabase& energy_;
  const ExperienceSpriteDatabase& experience_;
  const BoardItemDatabase& items_;
  const CardPackDatabase& packs_;
};
