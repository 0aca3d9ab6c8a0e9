#pragma once

#include <string>

#include "online/user.h"

class Scope;

// Files in the cloud. Needs an ICloudStorageAnalytics in the same scope.
void InstallCloudSaves(Scope& services);

// What the player who has just signed in keeps there.
Task<UserCloudSaves> MakeCloudSaves(Scope& services, std::string firebaseId);
