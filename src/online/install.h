#pragma once

#include <vector>

#include "online/ntp_client.h"
#include "online/user.h"

class Scope;

// Signing in and the network's clock. Needs an IFirebaseManager in the same scope, whose builder is
// given the DeviceAccount and the GameRemoteFunctions from here.
void InstallOnline(Scope& app, std::vector<NtpServer> timeServers,
                   CloudSavesFactory cloudSaves = {});
