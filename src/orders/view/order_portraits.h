#pragma once

#include <string>

class CharacterReactionsDatabase;
class CharactersSpriteDatabase;
class IOrderModel;

// The picture of whoever asks.
class OrderPortraits {
 public:
  OrderPortraits(const CharactersSpriteDatabase& sprites,
                 const CharacterReactionsDatabase& reactions)
      : sprites_(sprites), reactions_(reactions) {}

  std::string SpriteOf(const IOrderModel& order) const;

 private:
  const CharactersSpriteDatabase& sprites_;
  const CharacterReactionsDatabase& reactions_;
};
