/*
 * Chooses portrait sprites, in cell size for an order, from two databases that it keeps by
 * reference and that must therefore outlive it.
 */
#pragma once

#include <string>

class CharacterReactionsDatabase;
class CharactersSpriteDatabase;
class IOrderModel;

// The pictures of those who ask.
class OrderPortraits {
 public:
  OrderPortraits(const CharactersSpriteDatabase& sprites,
                 const CharacterReactionsDatabase& reactions)
      : sprites_(sprites), reactions_(reactions) {}

  std::string SpriteOf(const IOrderModel& order) const;
  std::string SpriteOf(int characterId, int reactionId) const;  // a large one

 private:
  const CharactersSpriteDatabase& sprites_;
  const CharacterReactionsDatabase& reactions_;
};
