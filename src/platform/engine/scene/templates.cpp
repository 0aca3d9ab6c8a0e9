/*
 * Turns XML files into trees of objects with components. Create has Load parse a file once into a
 * cached tree of nodes. Build then makes an object for a node, has BuildChild make what stands
 * inside it, and attaches the components last; Create announces the finished tree. BuildChild
 * decides whether a child is a slot, another template, whose root takes the tag's attributes over
 * its own, or a plain element. A chain of Fillings on the call stack remembers which tags asked
 * for the templates being built, so that slots find their content.
 */
#include "platform/engine/scene/templates.h"

#include <algorithm>
#include <charconv>
#include <pugixml.hpp>

#include "base/error.h"
#include "platform/engine/drawing/painter_values.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/stage.h"
#include "platform/storage/resources.h"

// Building only reads these nodes, so one parsed tree serves repeated calls of Create. `file`
// views the key of the map entry, which a std::map never moves.
struct Templates::Node {
  std::string_view file;  // its name in `loaded_`
  int line = 0;
  std::string tag;
  Attributes attributes;
  std::vector<std::unique_ptr<Node>> children;

  // "Hud/Bar" gives "Hud/". In "Bar" there is no slash: npos + 1 wraps to 0 and the folder is
  // empty.
  std::string Folder() const { return std::string(file.substr(0, file.rfind('/') + 1)); }
  std::string Place() const { return std::string(file) + ".xml:" + std::to_string(line); }
};

// The tag for which a template is being built, whose children fill its slots.
struct Templates::Filling {
  const Node& tag;
  // Null when the tag stands in the template that Create was asked for.
  const Filling* outer;  // fills the slots that stand among these children
};

const std::string* Attributes::Find(std::string_view name) const {
  for (const auto& [key, value] : list_) {
    if (key == name) return &value;
  }
  return nullptr;
}

// Replaces in place, so a name stands only once in the list.
void Attributes::Set(std::string name, std::string value) {
  for (auto& [key, old] : list_) {
    if (key == name) {
      old = std::move(value);
      return;
    }
  }
  list_.emplace_back(std::move(name), std::move(value));
}

// size="80 20" skin="pill" with size="90 20" id="coins" gives size="90 20" skin="pill" id="coins".
Attributes Attributes::With(const Attributes& others) const {
  Attributes both = *this;
  for (const auto& [name, value] : others.list_) both.Set(name, value);
  return both;
}

// The result views the stored string and must not outlive it.
std::string_view Attributes::Text(std::string_view name, std::string_view otherwise) const {
  const std::string* value = Find(name);
  return value ? std::string_view(*value) : otherwise;
}

namespace {

// Reads the next number and cuts it off.
float TakeNumber(std::string_view& text, float otherwise) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  float number = otherwise;
  // Where no number can be read, `end` is the start and nothing is cut off. What follows a number,
  // as in "12px", stays in `text`.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  text.remove_prefix(end - text.data());
  return error == std::errc() ? number : otherwise;
}

}  // namespace

float Attributes::Number(std::string_view name, float otherwise) const {
  std::string_view text = Text(name);
  return TakeNumber(text, otherwise);
}

Vec2 Attributes::Pair(std::string_view name, Vec2 otherwise) const {
  std::string_view text = Text(name);
  if (text.empty()) return otherwise;
  const float first = TakeNumber(text, otherwise.x);
  // "12 40" gives {12, 40}. For "12" the second call meets an empty rest and falls back to the
  // first number, so {12, 12}.
  return {first, TakeNumber(text, first)};
}

Color Attributes::GetColor(std::string_view name, Color otherwise) const {
  return ReadColor(Text(name)).value_or(otherwise);
}

bool Attributes::Flag(std::string_view name, bool otherwise) const {
  const std::string* value = Find(name);
  if (!value) return otherwise;
  // Strict, so that active="true" does not quietly count as "no". Build puts the place in front of
  // this message.
  if (*value != "yes" && *value != "no") {
    throw FormatError(std::string(name) + " is \"yes\" or \"no\", not \"" + *value + "\"");
  }
  return *value == "yes";
}

Templates::Templates(const Resources& resources) : resources_(resources) {}

Templates::~Templates() = default;

void Templates::Register(std::string tag, Factory factory) {
  tags_[std::move(tag)] = std::move(factory);
}

// Order counts: Build adds these components in the order of registration, before that of the tag.
void Templates::RegisterAttribute(std::string attribute, Factory factory) {
  attributes_.emplace_back(std::move(attribute), std::move(factory));
}

bool Templates::Has(std::string_view name) const {
  return loaded_.contains(name) || resources_.Path(std::string(name) + ".xml");
}

// Null when there is no such file. Text that cannot be parsed throws before anything enters the
// cache.
const Templates::Node* Templates::Load(std::string_view name) const {
  if (const auto known = loaded_.find(name); known != loaded_.end()) return known->second.get();
  const std::string file = std::string(name) + ".xml";
  const std::optional<std::string> text = resources_.Read(file);
  if (!text) return nullptr;

  pugi::xml_document document;
  const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
  if (!result || !document.first_child()) {
    throw FormatError(file + ": " + result.description() + " at byte " +
                      std::to_string(result.offset));
  }
  // The entry comes before the nodes because they view its key.
  const auto loaded = loaded_.emplace(name, nullptr).first;
  const auto read = [&](const auto& self, const pugi::xml_node& source) -> std::unique_ptr<Node> {
    auto node = std::make_unique<Node>();
    node->file = loaded->first;
    node->line = 1 + std::count(text->begin(), text->begin() + source.offset_debug(), '\n');
    node->tag = source.name();
    for (const auto& attribute : source.attributes()) {
      node->attributes.Set(attribute.name(), attribute.value());
    }
    // Text inside the element wins over a `text` attribute. By default pugixml drops text that is
    // only whitespace, so indentation does not count.
    if (*source.child_value()) node->attributes.Set("text", source.child_value());
    for (const auto& child : source.children()) {
      if (child.type() == pugi::node_element) node->children.push_back(self(self, child));
    }
    return node;
  };
  return (loaded->second = read(read, document.document_element())).get();
}

Object& Templates::Create(std::string_view name, Object& parent, bool isActive) {
  const Node* node = Load(name);
  if (!node) throw ArgumentError("there is no template " + std::string(name));
  const size_t before = parent.Children().size();
  Object* built = nullptr;
  try {
    built = &Build(*node, parent, node->attributes, nullptr);
  } catch (...) {
    // Build can throw before it adds its root, as for an unknown tag, and then the last child is
    // someone else's. Otherwise all that was built hangs below the new one.
    if (parent.Children().size() > before) parent.Children().back()->Destroy();
    throw;
  }
  Object& object = *built;
  // Comes before Announce, which enables components.
  if (!isActive) object.SetActive(false);
  parent.GetStage().Announce(object);
  return object;
}

void Templates::ThrowMissing(std::string_view name, Object& object) {
  object.Destroy();
  throw InvalidOperationError("the template " + std::string(name) +
                              " does not begin with the view asked for");
}

namespace {

constexpr int kDeepest = 100;  // no screen has so many objects within each other

int DepthOf(const Object& object) { return object.Parent() ? 1 + DepthOf(*object.Parent()) : 0; }

// Current values serve as fallbacks, so what the attributes leave out stays as it was.
void ReadPlace(Object& object, const Attributes& attributes) {
  object.name = attributes.Text("id", object.name);
  object.pivot = attributes.Pair("pivot", object.pivot);
  object.size = attributes.Pair("size", object.size);
  object.at = attributes.Pair("at", object.at);
  object.scale = attributes.Pair("scale", object.scale);
  object.angle = attributes.Number("angle", object.angle);
  object.opacity = attributes.Number("opacity", object.opacity);
  object.isInteractable = attributes.Flag("interactable", object.isInteractable);
  object.clips = attributes.Flag("clips", object.clips);
  if (attributes.Has("anchor")) {
    object.anchorMin = object.anchorMax = attributes.Pair("anchor");
  }
  // "both", "x" or "y": as large as the parent there, plus `size`.
  const std::string_view stretch = attributes.Text("stretch");
  // Comes after `anchor` and overrides it on its axis: anchor="0.5 0" stretch="x" ends as min {0,
  // 0}, max {1, 0}.
  if (stretch == "both" || stretch == "x") object.anchorMin.x = 0, object.anchorMax.x = 1;
  if (stretch == "both" || stretch == "y") object.anchorMin.y = 0, object.anchorMax.y = 1;
  if (attributes.Has("layer")) object.SetLayer(static_cast<int>(attributes.Number("layer")));
  if (attributes.Has("active")) object.SetActive(attributes.Flag("active"));
}

}  // namespace

const Templates::Node* Templates::FindInner(const Node& node) const {
  // Most tags are plain components: looking for their files once is enough.
  const std::string folder = node.Folder();
  // In Hud/Bar, <Image> is sought as Hud/Image, Image and Widgets/Image, and the first one found
  // wins. Without a folder the first two are the same.
  const std::string beside = folder + node.tag;
  if (plainTags_.contains(beside)) return nullptr;
  const Node* inner = Load(beside);
  if (!inner && !folder.empty()) inner = Load(node.tag);
  if (!inner) inner = Load("Widgets/" + node.tag);
  // Remembered with the folder, since the same tag may name a template beside another file.
  if (!inner && (node.tag == "Object" || tags_.contains(node.tag))) plainTags_.insert(beside);
  return inner;
}

void Templates::BuildChild(const Node& node, Object& parent, const Filling* filling) {
  if (node.tag == "Slot") return FillSlot(node, parent, filling);
  // A template wins over a component registered under the same tag; the component is then reached
  // through that template's root.
  if (const Node* inner = FindInner(node)) {
    // Each round of a template within itself adds at least one object, so the depth ends what
    // would recurse forever.
    if (DepthOf(parent) > kDeepest) throw FormatError("<" + node.tag + "> contains itself");
    const Filling given{node, filling};
    Build(*inner, parent, inner->attributes.With(node.attributes), &given);
  } else {
    Build(node, parent, node.attributes, filling);
  }
}

void Templates::FillSlot(const Node& slot, Object& parent, const Filling* filling) {
  bool isFilled = false;
  if (filling) {
    for (const auto& child : filling->tag.children) {
      // Both are empty where nothing is written, so unmarked children go to the unnamed slot.
      if (child->attributes.Text("slot") != slot.attributes.Text("name")) continue;
      // The child was written in the file of the asking tag, so a <Slot/> among such children is
      // filled by whoever asked for that file: hence `outer`.
      BuildChild(*child, parent, filling->outer);
      isFilled = true;
    }
  }
  if (isFilled) return;
  // The slot's own content belongs to this template and keeps its filling.
  for (const auto& child : slot.children) BuildChild(*child, parent, filling);
}

// The root of a template is never another one: it bears the name of its view, which is often that
// of the template too.
Object& Templates::Build(const Node& node, Object& parent, const Attributes& attributes,
                         const Filling* filling) {
  const auto tag = tags_.find(node.tag);
  if (tag == tags_.end() && node.tag != "Object") {
    throw ArgumentError(node.Place() + ": templates know no <" + node.tag + ">");
  }

  // The root of a template also takes what the tag says that asks for it.
  const auto place = [&] {
    // BuildChild passes a merged copy when a tag asked for this template, else the node's own
    // attributes, so comparing addresses tells the cases apart. Only in the first is `filling`
    // sure to be set.
    const bool isAskedFor = &attributes != &node.attributes;
    return (isAskedFor ? filling->tag.Place() + ": " : "") + node.Place() + ": ";
  };
  // Wraps the steps of this element but not the building of its children, whose errors already
  // carry their own place.
  const auto named = [&place](const auto& step) {
    try {
      step();
    } catch (const ArgumentError& error) {
      throw ArgumentError(place() + error.what());
    } catch (const FormatError& error) {
      throw FormatError(place() + error.what());
    }
  };
  Object& object = parent.AddUnfinished(node.tag);
  named([&] { ReadPlace(object, attributes); });
  // Children first: a view finds its parts while it is constructed.
  for (const auto& child : node.children) BuildChild(*child, object, filling);

  const auto add = [&](const Factory& factory) {
    std::unique_ptr<Component> component = factory(object);
    // Read comes before Attach, so a component whose attributes are wrong is never attached.
    component->Read(attributes);
    object.Attach(std::move(component));
  };
  named([&] {
    for (const auto& [attribute, factory] : attributes_) {
      if (attributes.Has(attribute)) add(factory);
    }
    if (tag != tags_.end()) add(tag->second);
  });
  return object;
}
