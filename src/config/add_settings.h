#pragma once

#include "base/scope.h"
#include "config/settings.h"
#include "config/settings_bindings.h"

// Needs an IRemoteConfigProvider in the same scope.
void InstallConfig(Scope& app);

consteval int RowsHolding(std::string_view record) {
  int count = 0;
  for (const SettingsRow& row : kSettings) count += row.record == record;
  return count;
}

// Binds the record of a RemoteFacade to its row and offers the facade; where no other row holds
// that record, also as its ISettings. Before anybody reads settings.
template <class Facade>
void AddSettings(Scope& app) {
  using Record = typename Facade::Record;
  app.Get<SettingsBindings>().Bind<Record, Facade::kKey>();
  auto facade = app.Add<Facade>();
  if constexpr (RowsHolding(NameOf<Record>()) == 1) facade.template As<ISettings<Record>>();
}
