/*
 * Defines what needs the full wallets class, which the header only declares.
 */
#include "economy/player.h"

#include "economy/wallets/wallets_provider_model.h"

void Player::Initialize() { wallets_.Initialize(); }

IWalletsProvider& Player::Wallets() { return wallets_; }
