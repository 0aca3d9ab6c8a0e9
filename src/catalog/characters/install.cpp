/*
 * Puts the character, reaction, portrait and emoji tables into the application scope and registers
 * the emoji view by name as a template.
 */
#include "base/feature.h"
#include "base/scope.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"
#include "catalog/characters/characters_sprite_database.h"
#include "catalog/characters/emoji.h"
#include "catalog/characters/sms_emoji.h"
#include "catalog/characters/view/sms_emoji_ui_view.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/resources_database.h"

namespace {

void InstallCharacterTables(Scope& application) {
  // These three are records as they are loaded; the classes added further down are built from them
  // and answer the lookups. Portraits also need the other two classes.
  AddDatabase<CharactersDatabase::Table>(application);
  AddDatabase<CharacterReactionsDatabase::Table>(application);
  AddDatabase<CharactersSpriteDatabase::Table>(application);
  // The two emoji tables search their own entries, so no second class is added for them.
  AddDatabase<EmojiDatabase>(application);
  AddDatabase<SMSEmojiDatabase>(application);
  application.Add<CharactersDatabase>();
  application.Add<CharacterReactionsDatabase>();
  application.Add<CharactersSpriteDatabase>();
  application.Get<Templates>().Register<SMSEmojiUIView>("SMSEmojiUIView");
}

}  // namespace

Feature CharactersDoor() { return {.application = InstallCharacterTables}; }
