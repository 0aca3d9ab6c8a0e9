/*
 * Finds the sprite for an order or for a given character and reaction.
 */
#include "orders/view/order_portraits.h"

#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "orders/order_model.h"

std::string OrderPortraits::SpriteOf(const IOrderModel& order) const {
  // An order without a reaction falls back to the special one; value_or evaluates that lookup even
  // when it is not needed.
  const std::string reaction = order.CharacterReactionId().value_or(
      reactions_.GetSpecialReaction(CharacterReactionType::Order).reaction);
  return sprites_.Get(order.CharacterId(), reaction, PortraitSize::Cell);
}

std::string OrderPortraits::SpriteOf(int characterId, int reactionId) const {
  return sprites_.Get(characterId, reactionId);
}
