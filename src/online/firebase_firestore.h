#pragma once

#include <vector>

#include "platform/services/firebase_module.h"

class IDocumentsService;

// Reads or writes documents. It is given the database as soon as there is one.
class IFirestoreHandler {
 public:
  virtual ~IFirestoreHandler() = default;
  virtual void Initialize(IDocumentsService& db) = 0;
};

class IFirebaseFirestore {
 public:
  virtual ~IFirebaseFirestore() = default;
  virtual void SetupFirestoreHandler(IFirestoreHandler& handler) = 0;
  virtual void RemoveFirestoreHandler(IFirestoreHandler& handler) = 0;  // one that dies unserved
};

class FirebaseFirestore : public IFirebaseFirestore, public IFirebaseModule {
 public:
  void Initialize(BackendApp& app) override;
  void SetupFirestoreHandler(IFirestoreHandler& handler) override;
  void RemoveFirestoreHandler(IFirestoreHandler& handler) override;

 private:
  IDocumentsService* db_ = nullptr;
  std::vector<IFirestoreHandler*> pendingFirestoreFunctions_;
};
