#pragma once

#include "base/scope.h"
#include "config/settings.h"
#include "config/settings_bindings.h"

// Needs an IRemoteConfigProvider in the same scope.
void InstallConfig(Scope& app);

// Binds the record of a RemoteFacade to its row and offers the facade; where no other row holds
// that record, also as its ISettings. Before anybody reads settings.
template <class Facade>
void AddSettings(Scope& app) {
  using Record = typename Facade::Record;
  app.Get<SettingsBindings>().Bind<Record>(Facade::kKey);
  auto facade = app.Add<Facade>();
  if (RowsHolding(NameOf<Record>()) == 1) facade.template As<ISettings<Record>>();
}
