#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Scopes make and own the objects of the game. A feature registers its classes in its install.cpp;
// each object is made on first use, its constructor arguments are found by type, here or in the
// scopes around this one, and all are destroyed in reverse order.
//
//   void InstallQuests(Scope& map) {
//     map.Add<QuestManagerModel>().As<IQuestManagerModel>();
//     map.Add<ResetTimer>().With(data.dailyReset);      // this one's own arguments, by type
//     map.AddExisting(playerData);                       // used, not owned
//   }

using TypeKey = const void*;

// The address stands for the type, also where the type is only declared.
template <class T>
inline constexpr char kTypeTag = 0;
template <class T>
constexpr TypeKey KeyOf() {
  return &kTypeTag<std::remove_cv_t<T>>;
}

template <class T>
constexpr std::string_view NameOf() {
  // "... NameOf() [T = Name]"
  const std::string_view signature = __PRETTY_FUNCTION__;
  const size_t start = signature.find("T = ") + 4;
  return signature.substr(start, signature.size() - start - 1);
}

class Scope;

// One registered class.
class ScopeEntry {
 public:
  std::string name;
  std::function<std::shared_ptr<void>(Scope&, ScopeEntry&)> make;
  std::shared_ptr<void> object;
  bool isNewEachTime = false;
  bool isStandIn = false;
  bool isBeingMade = false;
  // Arguments for this class alone; several of one type are handed out in their order.
  struct Argument {
    TypeKey type;
    std::shared_ptr<void> value;
    bool isUsed = false;
  };
  std::vector<Argument> arguments;
};

// Answers any constructor parameter that takes a reference or a copy.
template <class Owner>
class ScopeArgument {
 public:
  ScopeArgument(Scope& scope, ScopeEntry& entry) : scope_(scope), entry_(entry) {}

  template <class T>
    requires(!std::is_same_v<std::remove_cv_t<T>, Owner>)
  operator T&() const;  // NOLINT: meant to convert

 private:
  Scope& scope_;
  ScopeEntry& entry_;
};

template <class T>
class ScopeRegistration;

class Scope {
 public:
  explicit Scope(std::string name, Scope* parent = nullptr);
  ~Scope();
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;

  template <class T>
  ScopeRegistration<T> Add();
  // Made by a function that returns a std::unique_ptr<T>, or a std::shared_ptr<T> when it is to end
  // in its own way.
  template <class T, class F>
  ScopeRegistration<T> AddMadeBy(F make);
  template <class T>
  ScopeRegistration<T> AddExisting(T& object);

  // Answers for an `I` that nobody has built yet. It never wins against a real one, and is named in
  // the log once there is one.
  template <class Quiet, class I>
  void AddStandIn();
  // Makes room for another one, for tests. Without this, a second registration is an error.
  template <class T>
  void Remove() {
    faces_.erase(KeyOf<T>());
  }

  // Throws with the chain of those who asked when it is not there, or asks for itself.
  template <class T>
  T& Get() {
    return *static_cast<T*>(Find(KeyOf<T>(), NameOf<T>()));
  }
  template <class T>
  T* TryGet() {
    return Has(KeyOf<T>()) ? &Get<T>() : nullptr;
  }
  template <class T>
  bool Has() const {
    return Has(KeyOf<T>());
  }
  bool IsMade(TypeKey type) const;

  const std::string& Name() const { return name_; }
  Scope* Parent() const { return parent_; }

 private:
  template <class T>
  friend class ScopeRegistration;

  struct Face {
    ScopeEntry* entry;
    void* (*cast)(void*);
  };

  struct Made {
    ScopeEntry* entry;
    std::shared_ptr<void> object;
  };

  ScopeEntry& AddEntry(std::string_view name);
  void AddFace(TypeKey type, std::string_view name, Face face);
  const Face* FindFace(TypeKey type) const;
  bool Has(TypeKey type) const;
  void* Find(TypeKey type, std::string_view name);
  void* Object(ScopeEntry& entry);

  std::string name_;
  Scope* parent_;
  std::vector<std::unique_ptr<ScopeEntry>> entries_;
  std::map<TypeKey, Face> faces_;
  std::vector<Made> made_;                    // in the order in which they were finished
  static std::vector<ScopeEntry*>& Asking();  // who is being made on this thread, for messages
};

template <class T>
class ScopeRegistration {
 public:
  ScopeRegistration(Scope& scope, ScopeEntry& entry) : scope_(scope), entry_(entry) { As<T>(); }

  template <class I>
  ScopeRegistration& As() {
    static_assert(std::is_convertible_v<T*, I*>);
    scope_.AddFace(KeyOf<I>(), NameOf<I>(), {&entry_, [](void* object) -> void* {
                                               return static_cast<I*>(static_cast<T*>(object));
                                             }});
    return *this;
  }

  template <class V>
  ScopeRegistration& With(V value) {
    entry_.arguments.push_back({KeyOf<V>(), std::make_shared<V>(std::move(value))});
    return *this;
  }
  // Not copied: lives longer than the scope.
  template <class V>
  ScopeRegistration& WithExisting(V& value) {
    entry_.arguments.push_back(
        {KeyOf<V>(),
         std::shared_ptr<void>(std::shared_ptr<void>(), const_cast<std::remove_cv_t<V>*>(&value))});
    return *this;
  }

  // A new object for each who asks; it lives as long as the scope.
  ScopeRegistration& NewEachTime() {
    entry_.isNewEachTime = true;
    return *this;
  }

 private:
  Scope& scope_;
  ScopeEntry& entry_;
};

// Tries ever more arguments until the constructor takes them. One with a default always keeps it.
template <class T, class... A>
std::shared_ptr<void> MakeFromScope(Scope& scope, ScopeEntry& entry) {
  static_assert(sizeof...(A) <= 64, "no constructor takes what a scope can give");
  if constexpr (std::is_constructible_v<T, A...>) {
    // Braces: arguments are made from left to right, so the order of subscription is fixed.
    return std::shared_ptr<T>(new T{A(scope, entry)...});
  } else {
    return MakeFromScope<T, A..., ScopeArgument<T>>(scope, entry);
  }
}

template <class T>
ScopeRegistration<T> Scope::Add() {
  ScopeEntry& entry = AddEntry(NameOf<T>());
  entry.make = [](Scope& scope, ScopeEntry& self) { return MakeFromScope<T>(scope, self); };
  return {*this, entry};
}

template <class Quiet, class I>
void Scope::AddStandIn() {
  ScopeRegistration<Quiet> registration = Add<Quiet>();
  entries_.back()->isStandIn = true;
  registration.template As<I>();
}

template <class T, class F>
ScopeRegistration<T> Scope::AddMadeBy(F make) {
  ScopeEntry& entry = AddEntry(NameOf<T>());
  entry.make = [make = std::move(make)](Scope& scope, ScopeEntry&) mutable {
    std::shared_ptr<T> object;
    if constexpr (std::is_invocable_v<F&, Scope&>) {
      object = make(scope);
    } else {
      object = make();
    }
    return std::shared_ptr<void>(std::move(object));
  };
  return {*this, entry};
}

template <class T>
ScopeRegistration<T> Scope::AddExisting(T& object) {
  ScopeEntry& entry = AddEntry(NameOf<T>());
  entry.object =
      std::shared_ptr<void>(std::shared_ptr<void>(), const_cast<std::remove_cv_t<T>*>(&object));
  return {*this, entry};
}

template <class Owner>
template <class T>
  requires(!std::is_same_v<std::remove_cv_t<T>, Owner>)
ScopeArgument<Owner>::operator T&() const {
  for (ScopeEntry::Argument& argument : entry_.arguments) {
    if (argument.isUsed || argument.type != KeyOf<T>()) continue;
    argument.isUsed = true;
    return *static_cast<T*>(argument.value.get());
  }
  return scope_.template Get<T>();
}
