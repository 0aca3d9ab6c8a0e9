#pragma once

class Scope;

// The stand-ins for the backend's services. A real backend registers its own instead.
void InstallLocalServices(Scope& app);
