/*
 * Holds the types that sign-in code shares: the connection states, the platforms, the proof of
 * identity for the backend and the interface of a social provider. The EnumNames tables pair the
 * enum values with their texts.
 */
#pragma once

#include <optional>
#include <string>

#include "base/enum_names.h"
#include "base/task.h"
#include "platform/services/auth_service.h"

enum class AuthState { Disconnected, Connecting, Connected };
template <>
struct EnumNames<AuthState> {
  static constexpr EnumName all[] = {{"Disconnected", AuthState::Disconnected},
                                     {"Connecting", AuthState::Connecting},
                                     {"Connected", AuthState::Connected}};
};

enum class AuthPlatform {
  None,
  Anonym,
  LegacyAnonym,
  GameCenter,
  PlayGames,
  // An alias, not a value of its own: both names equal 4, and Facebook goes on with 5. A switch
  // cannot have a case for each of them.
  OSPlatform = PlayGames,
  Facebook,
  GoogleSignIn,
  Custom
};
template <>
struct EnumNames<AuthPlatform> {
  // PlayGames and OSPlatform share a value, so a search by value from the front meets PlayGames
  // first.
  static constexpr EnumName all[] = {{"None", AuthPlatform::None},
                                     {"Anonym", AuthPlatform::Anonym},
                                     {"LegacyAnonym", AuthPlatform::LegacyAnonym},
                                     {"GameCenter", AuthPlatform::GameCenter},
                                     {"PlayGames", AuthPlatform::PlayGames},
                                     {"OSPlatform", AuthPlatform::OSPlatform},
                                     {"Facebook", AuthPlatform::Facebook},
                                     {"GoogleSignIn", AuthPlatform::GoogleSignIn},
                                     {"Custom", AuthPlatform::Custom}};
};

// With what a provider signs the player in to the backend: a credential, or a token that the
// backend itself has issued.
struct FirebaseAuthToken {
  // Without a value when the token below is to be used, as LegacyAnonymAuthenticator does.
  std::optional<AuthCredential> credential;
  std::string customAuthToken;
};

class ISocialAuthProvider {
 public:
  virtual ~ISocialAuthProvider() = default;
  virtual AuthPlatform Platform() const = 0;
  virtual AuthState State() const = 0;
  // Connecting does not count yet.
  bool Authenticated() const { return State() == AuthState::Connected; }
  virtual bool AutoSignIn() const = 0;
  virtual Task<std::optional<FirebaseAuthToken>> GetAuthTokenAsync() = 0;
  virtual Task<bool> SignIn(bool userRequested) = 0;
  virtual Task<> SignOut(bool userRequested) = 0;
};
