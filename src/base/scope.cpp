/*
 * Finds, makes and destroys the objects of a scope. Find walks outwards to the first scope that
 * knows the type, and Object there returns the object or makes it. Constructor arguments are found
 * the same way, so makings nest; a per-thread list of them gives error messages their chain.
 * Finished objects join made_, which the destructor empties from the back.
 */
#include "base/scope.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"

Scope::Scope(std::string name, Scope* parent) : name_(std::move(name)), parent_(parent) {}

Scope::~Scope() {
  // While an object ends it may still ask for those that were made before it.
  while (!made_.empty()) {
    // Taken off the list before it dies, because its destructor may have others made, which
    // appends to made_.
    const Made last = std::move(made_.back());
    made_.pop_back();
    // The entry shares ownership and would keep the object alive past its turn.
    if (last.entry->object == last.object) last.entry->object = nullptr;
  }
}

ScopeEntry& Scope::AddEntry(std::string_view name) {
  entries_.push_back(std::make_unique<ScopeEntry>());
  entries_.back()->name = name;
  return *entries_.back();
}

void Scope::AddFace(TypeKey type, std::string_view name, Face face) {
  const Face* known = FindFace(type);
  // Add<T>() has already listed T, so a further As<T>() ends here.
  if (known && known->entry == face.entry) return;
  if (known && face.entry->isStandIn && !known->entry->isStandIn) {
    return LogError("the stand-in for {} is left over: {} answers", name, known->entry->name);
  }
  if (faces_.contains(type) && known->entry->isStandIn && !face.entry->isStandIn) {
    LogError("the stand-in for {} is left over: {} answers", name, face.entry->name);
  } else if (faces_.contains(type)) {
    LogError("{} is registered twice in {}", name, name_);
  }
  faces_[type] = face;
}

const Scope::Face* Scope::FindFace(TypeKey type) const {
  const auto face = faces_.find(type);
  if (face != faces_.end()) return &face->second;
  return parent_ ? parent_->FindFace(type) : nullptr;
}

bool Scope::Has(TypeKey type) const { return FindFace(type) != nullptr; }

bool Scope::IsMade(TypeKey type) const {
  const Face* face = FindFace(type);
  return face && face->entry->object;
}

std::vector<ScopeEntry*>& Scope::Asking() {
  thread_local std::vector<ScopeEntry*> asking;
  return asking;
}

void* Scope::Find(TypeKey type, std::string_view name) {
  for (Scope* scope = this; scope; scope = scope->parent_) {
    const auto face = scope->faces_.find(type);
    // Made by the scope that registered it: its arguments are looked up from there outwards, not
    // from where the search began.
    if (face != scope->faces_.end()) return face->second.cast(scope->Object(*face->second.entry));
  }
  std::string chain;
  for (const ScopeEntry* asking : Asking()) chain += asking->name + " -> ";
  throw InvalidOperationError("nobody registered " + std::string(name) + " (" + chain +
                              std::string(name) + ") in " + name_);
}

void* Scope::Object(ScopeEntry& entry) {
  if (entry.object && !entry.isNewEachTime) return entry.object.get();
  std::vector<ScopeEntry*>& asking = Asking();
  if (entry.isBeingMade) {
    std::string chain;
    // If A needs B and B needs A, this gives "circle: A -> B -> A".
    for (auto it = std::ranges::find(asking, &entry); it != asking.end(); ++it) {
      chain += (*it)->name + " -> ";
    }
    throw InvalidOperationError("circle: " + chain + entry.name);
  }

  struct Making {
    std::vector<ScopeEntry*>& asking;
    ScopeEntry& entry;
    Making(std::vector<ScopeEntry*>& list, ScopeEntry& made) : asking(list), entry(made) {
      asking.push_back(&entry);
      entry.isBeingMade = true;
      // Under NewEachTime each object gets the same arguments again.
      for (ScopeEntry::Argument& argument : entry.arguments) argument.isUsed = false;
    }
    ~Making() {
      asking.pop_back();
      entry.isBeingMade = false;
    }
  } making(asking, entry);

  entry.object = entry.make(*this, entry);
  if (!entry.object) throw InvalidOperationError("nothing was made for " + entry.name);
  // Arguments made on the way are already listed, so they are destroyed after it.
  made_.push_back({&entry, entry.object});
  return entry.object.get();
}
