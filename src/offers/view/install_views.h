/*
 * Declares the two installation steps for offers, application-wide and per map.
 */
#pragma once

class Scope;

void InstallOfferTags(Scope& application);
void InstallOfferScreens(Scope& map);
