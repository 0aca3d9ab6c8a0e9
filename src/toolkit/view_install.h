#pragma once

class Scope;

// The first scene, the pools and the bundles from outside, for the whole application.
void InstallViews(Scope& application);
