#include "platform/services/install.h"

#include "base/scope.h"
#include "platform/services/crash_reports.h"
#include "platform/services/documents_service.h"
#include "platform/services/functions_service.h"
#include "platform/services/local_accounts.h"
#include "platform/services/messaging_service.h"
#include "platform/services/platform_games.h"
#include "platform/services/storage_service.h"

void InstallLocalServices(Scope& app) {
  app.Add<LocalAccounts>().As<IAuthService>();
  app.Add<LocalPlatformGames>().As<IPlatformGames>();
  app.Add<LocalFunctions>().As<IFunctionsService>();
  app.Add<LocalDocuments>().As<IDocumentsService>();
  app.Add<LocalStorage>().As<IStorageService>();
  app.Add<LocalInstallations>().As<IInstallationsService>();
  app.Add<LocalMessaging>().As<IMessagingService>();
  app.Add<LocalCrashReports>().As<ICrashReports>();
}
