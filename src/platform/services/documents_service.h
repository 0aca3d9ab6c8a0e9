#pragma once

#include <optional>
#include <string>

#include "base/json_value.h"
#include "base/task.h"

class BackendApp;

inline constexpr int kUnavailable = 14;

// The document database. Failures are BackendErrors; without a connection kUnavailable.
class IDocumentsService {
 public:
  virtual ~IDocumentsService() = default;
  // The fields of a document; absent when there is none.
  virtual Task<std::optional<JsonValue>> Get(std::string collection, std::string id) = 0;
  virtual Task<> Delete(std::string collection, std::string id) = 0;
};

// One JSON file for each document: documents/<collection>/<id>.json.
class LocalDocuments : public IDocumentsService {
 public:
  explicit LocalDocuments(BackendApp& app) : app_(app) {}
  Task<std::optional<JsonValue>> Get(std::string collection, std::string id) override;
  Task<> Delete(std::string collection, std::string id) override;

 private:
  BackendApp& app_;
};
