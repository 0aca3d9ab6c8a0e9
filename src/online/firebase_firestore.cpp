/*
 * Hands the document database to handlers: at once when Initialize has found it, otherwise from a
 * waiting list in the order of their arrival. The list holds bare pointers, so a handler that dies
 * while waiting must be removed first.
 */
#include "online/firebase_firestore.h"

#include <utility>

#include "base/log.h"
#include "platform/services/backend_app.h"
#include "platform/services/documents_service.h"

void FirebaseFirestore::Initialize(BackendApp& app) {
  try {
    db_ = &app.Get<IDocumentsService>();
    for (IFirestoreHandler* handler : std::exchange(pendingFirestoreFunctions_, {})) {
      handler->Initialize(*db_);
    }
  } catch (...) {
    LogError("Failed to create firebase FirebaseFirestore");
    throw;
  }
}

void FirebaseFirestore::SetupFirestoreHandler(IFirestoreHandler& handler) {
  if (db_) return handler.Initialize(*db_);
  pendingFirestoreFunctions_.push_back(&handler);
}

void FirebaseFirestore::RemoveFirestoreHandler(IFirestoreHandler& handler) {
  // Changes nothing once the handler has been served.
  std::erase(pendingFirestoreFunctions_, &handler);
}
