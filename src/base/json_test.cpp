/*
 * Pins how typed records become JSON text and come back, down to the exact characters and the
 * wording of refusals. The records describe themselves in a static fields list, and a KindsOf
 * overload lets a polymorphic member find the concrete type to write or to create. Typed tests go
 * through ToJson and FromJson, so a change in the writer or reader shows up against a literal
 * here. Some also pass a JsonSlips, which collects unknown members and broken rules while the read
 * itself succeeds. The JsonValue tests treat the same text as a loose tree without a record.
 */
#include "base/json.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "base/json_document.h"
#include "base/json_value.h"

// The player's purse, rewards and a forge: small records with every kind of member.
enum class TestCoin { None = 0, Copper = 1, GoldPiece = 7 };
// The numbers have gaps, so a name is looked up by value and not by position. A coin as a member
// is written as its number, 7, but as a map key by its name in camel case, goldPiece.
template <>
struct EnumNames<TestCoin> {
  static constexpr EnumName all[] = {
      {"None", TestCoin::None}, {"Copper", TestCoin::Copper}, {"GoldPiece", TestCoin::GoldPiece}};
};

struct TestDate {
  int day = {};
  bool operator==(const TestDate&) const = default;
};
// Turns a date into one text: day 12 is written as "day 12". Read insists on the prefix, and its
// FormatError reaches the caller as a JsonError with the path put in front, as in "root.opened:
// Invalid date. today".
template <>
struct JsonText<TestDate> {
  static std::string Write(const TestDate& date) { return "day " + std::to_string(date.day); }
  static TestDate Read(std::string_view text) {
    if (!text.starts_with("day ")) throw FormatError("Invalid date. " + std::string(text));
    return {std::stoi(std::string(text.substr(4)))};
  }
};

// Agrees with operator==: day is the sole member, so equal dates hash alike.
template <>
struct std::hash<TestDate> {
  size_t operator()(const TestDate& date) const { return date.day; }
};

struct TestReward {
  int amount = {};

  // Makes the family polymorphic and lets a derived reward be destroyed through a pointer to this
  // base.
  virtual ~TestReward() = default;
  bool operator==(const TestReward&) const = default;
  static constexpr auto fields = Fields(Field{"amount", &TestReward::amount});
};
struct TestCoinReward : TestReward {
  TestCoin coin = {};

  bool operator==(const TestCoinReward&) const = default;
  // The base's fields come first, so amount is written before coin.
  static constexpr auto fields = Fields(TestReward::fields, Field{"coin", &TestCoinReward::coin});
};
// The pointer only selects the overload by its type and is not read. TestReward itself is not in
// the table: it is the plain kind, written without $type and assumed when an object has none. Both
// the array and the table are static, so the returned reference outlives the call.
const JsonKinds& KindsOf(const TestReward*) {
  static constexpr JsonKind kinds[] = {JsonKind::Of<TestReward, TestCoinReward>("CoinReward")};
  static constexpr JsonKinds table = {kinds};
  return table;
}

// Steps name their kind in a member of their own; a name that nobody knows gives an invalid step.
struct TestStep {
  std::string type = {};

  virtual ~TestStep() = default;
  // Being pure, it rules out a bare TestStep, so an object whose type is unknown needs a concrete
  // kind to stand in for it.
  virtual bool IsValid() const = 0;
  bool operator==(const TestStep&) const = default;
  static constexpr auto fields = Fields(Field{"type", &TestStep::type});
};
struct TestWait : TestStep {
  float seconds = {};

  bool IsValid() const override { return true; }
  bool operator==(const TestWait&) const = default;
  static constexpr auto fields = Fields(TestStep::fields, Field{"seconds", &TestWait::seconds});
};
// Adds no fields of its own and uses the inherited list, so the unknown name stays in type and can
// still be inspected.
struct TestInvalidStep : TestStep {
  bool IsValid() const override { return false; }
  bool operator==(const TestInvalidStep&) const = default;
};
// The 3 is a second name for Wait: the text "3" in type also gives a TestWait. The table names
// "type" as the member that tells the kind, and its last entry supplies the kind for a name that
// matches nothing. The lambda needs no capture because invalid is static.
const JsonKinds& KindsOf(const TestStep*) {
  static constexpr JsonKind kinds[] = {JsonKind::Of<TestStep, TestWait>("Wait", 3)};
  static constexpr JsonKind invalid = JsonKind::Of<TestStep, TestInvalidStep>("Invalid");
  static constexpr JsonKinds table = {kinds, "type",
                                      [](std::string_view) -> const JsonKind& { return invalid; }};
  return table;
}

// Holds a member for nearly every value kind the writer distinguishes, so one round trip exercises
// them together. The order of the fields list is the order in the text, and the names given there,
// not the C++ ones, are what appears.
struct TestForge {
  std::string name = {};
  bool isOpen = {};
  uint8_t level = {};
  long long builtAt = {};
  float heat = {};
  double exactHeat = {};
  TestCoin coin = {};
  TestDate opened = {};
  std::optional<int> charges = {};
  std::vector<bool> slots = {};
  std::array<int, 2> size = {};
  OrderedSet<std::string> tags = {};
  OrderedMap<TestCoin, TestReward> prices = {};
  Vec2Int place = {};
  Color glow = {};
  OneOf<TestReward> reward = {};
  // A vector may be declared with a type that is still incomplete, which is what lets a forge
  // contain forges.
  std::vector<TestForge> annexes = {};
  JsonValue later = {};

  bool operator==(const TestForge&) const = default;
  static constexpr auto fields =
      Fields(Field{"name", &TestForge::name}, Field{"isOpen", &TestForge::isOpen},
             Field{"level", &TestForge::level}, Field{"builtAt", &TestForge::builtAt},
             Field{"heat", &TestForge::heat}, Field{"exactHeat", &TestForge::exactHeat},
             Field{"coin", &TestForge::coin}, Field{"opened", &TestForge::opened},
             Field{"charges", &TestForge::charges}, Field{"slots", &TestForge::slots},
             Field{"size", &TestForge::size}, Field{"tags", &TestForge::tags},
             Field{"prices", &TestForge::prices}, Field{"place", &TestForge::place},
             Field{"glow", &TestForge::glow}, Field{"reward", &TestForge::reward},
             Field{"annexes", &TestForge::annexes}, Field{"later", &TestForge::later});
};

namespace {
TestCoinReward Coins(int amount, TestCoin coin) {
  // Filled member by member, because a class with virtual functions is no aggregate and takes no
  // braced list of its members.
  TestCoinReward reward;
  reward.amount = amount;
  reward.coin = coin;
  return reward;
}

// What FromJson says about a text that it refuses.
template <class T>
std::string Refusal(std::string_view text) {
  try {
    FromJson<T>(text);
  } catch (const JsonError& error) {
    return error.what();
  }
  // Matches none of the expected refusals, so a text that is wrongly let through fails the
  // comparison.
  return "accepted";
}
}  // namespace

TEST(Json, WritesEveryKindOfMemberAndReadsItBack) {
  TestForge forge;
  forge.name = "Old \"forge\"\n\x01ü";
  forge.isOpen = true;
  forge.level = 255;
  // The lowest value has no positive counterpart, so reading the digits first and negating
  // afterwards would overflow.
  forge.builtAt = std::numeric_limits<long long>::min();
  // Must come out as 0.1, the shortest text for a float. Widened to double first, it would show
  // the digits 0.10000000149011612.
  forge.heat = 0.1f;
  forge.exactHeat = 3;
  forge.coin = TestCoin::GoldPiece;
  forge.opened = {12};
  // A present zero differs from an empty optional: it is written as 0, while the empty one is left
  // out.
  forge.charges = 0;
  forge.slots = {true, false};
  forge.size = {0, 4};
  forge.tags = {"z", "a"};
  forge.prices[TestCoin::GoldPiece].amount = 2;
  // No coin has the number 99, so the key falls back to its digits. Its reward is all zero, hence
  // the empty object.
  forge.prices[static_cast<TestCoin>(99)];
  forge.place = {3, 4};
  // The text lists a before r, g and b, so the order of names differs from the order of
  // components. Zero components are written too, since the color as a whole is not zero.
  forge.glow = {1, 0, 0.5f, 0};
  forge.reward = Coins(5, TestCoin::Copper);
  forge.later = JsonValue::List{1, "x"};

  const std::string text = ToJson(forge);
  EXPECT_EQ(text,
            R"({"name":"Old \"forge\"\n\u0001ü","isOpen":true,"level":255,)"
            R"("builtAt":-9223372036854775808,"heat":0.1,"exactHeat":3.0,"coin":7,)"
            R"("opened":"day 12","charges":0,"slots":[true,false],"size":[0,4],"tags":["z","a"],)"
            R"("prices":{"goldPiece":{"amount":2},"99":{}},"place":{"x":3.0,"y":4.0},)"
            R"("glow":{"a":0.0,"r":1.0,"g":0.0,"b":0.5},)"
            R"("reward":{"$type":"CoinReward, Duskward","amount":5,"coin":1},)"
            R"("annexes":[],"later":[1,"x"]})");
  EXPECT_EQ(FromJson<TestForge>(text), forge);

  // Nests the full forge beside an empty one. The legacy form writes maps as lists of key and
  // value, so the reader has to accept both shapes.
  TestForge outer;
  outer.annexes = {forge, {}};
  for (const JsonForm form : {JsonForm::Compact, JsonForm::Indented, JsonForm::Legacy}) {
    EXPECT_EQ(FromJson<TestForge>(ToJson(outer, form)), outer);
  }
}

// Zero numbers, false, the empty optional, the default date, the empty reward and the null
// JsonValue vanish. Empty texts, lists and maps stay, and so does the array of two zeros.
TEST(Json, LeavesOutZerosButWritesWhatIsEmpty) {
  EXPECT_EQ(ToJson(TestForge{}),
            R"({"name":"","slots":[],"size":[0,0],"tags":[],"prices":{},"annexes":[]})");
}

// A generator that was emptied must not come back full.
struct TestGenerator {
  // The defaults are deliberately not zero. The writer leaves out a stacks of 0, so if the reader
  // kept the default for a missing member, 0 would come back as 5.
  int stacks = 5;
  std::optional<int> bonus = 3;
  std::string name = "new";
  TestDate refill = {7};
  int loadedStacks = 0;

  // Runs once the fields are filled. loadedStacks is not in the fields list, so a 4 there after
  // reading {"stacks":4} proves both the call and its timing.
  void OnDeserialized() { loadedStacks = stacks; }
  static constexpr auto fields =
      Fields(Field{"stacks", &TestGenerator::stacks}, Field{"bonus", &TestGenerator::bonus},
             Field{"name", &TestGenerator::name}, Field{"refill", &TestGenerator::refill});
};

TEST(Json, ReadsMissingMembersAndNullAsZero) {
  for (const char* text : {"{}", R"({"stacks":null,"bonus":null,"name":null,"refill":null})"}) {
    const auto generator = FromJson<TestGenerator>(text);
    EXPECT_EQ(generator.stacks, 0);
    EXPECT_EQ(generator.bonus, std::nullopt);
    EXPECT_EQ(generator.name, "");
    EXPECT_EQ(generator.refill, TestDate{});
  }
  EXPECT_EQ(FromJson<TestGenerator>(R"({"stacks":4})").loadedStacks, 4);
}

// Covers the looseness the reader grants: a leading byte order mark, member names and coin names
// in any case, whole numbers written as 7.0 or 1E+3, and unknown members, whose contents are
// skipped even when they contain a known name.
TEST(Json, UnderstandsWhatOthersWrite) {
  const auto forge = FromJson<TestForge>(
      "\xEF\xBB\xBF"
      R"({"NAME":"a","level":7.0,"builtAt":1E+3,"unknown":{"name":[]},"coin":"goldpiece",)"
      R"("place":{"x":3},"tags":{"$type":"Set","$values":["t","t"]},"name":"\u00fc last wins",)"
      R"("prices":[{"key":7,"value":{"amount":2}},{"value":{}}],"reward":{"amount":3}})");
  // NAME and name are the same member, so the later text replaces the earlier "a".
  EXPECT_EQ(forge.name, "ü last wins");
  EXPECT_EQ(forge.level, 7);
  EXPECT_EQ(forge.builtAt, 1000);
  EXPECT_EQ(forge.coin, TestCoin::GoldPiece);
  EXPECT_EQ(forge.place, (Vec2Int{3, 0}));
  // The list sits in an object under $values, and the repeated "t" enters the set once.
  EXPECT_EQ(forge.tags, (OrderedSet<std::string>{"t"}));
  EXPECT_EQ(forge.prices.At(TestCoin::GoldPiece).amount, 2);
  // The second entry has no key, which reads as the zero coin, None.
  EXPECT_TRUE(forge.prices.Contains(TestCoin::None));
  EXPECT_EQ(forge.reward.As<TestReward>()->amount, 3);
}

TEST(Json, NamesThePlaceOfWhatDoesNotFit) {
  // A refusal starts with the path from root: a dot before a member or a map key, an index in
  // brackets for a list element. The limits are tried just outside: 256 for a byte, and
  // 9223372036854775808, one above the largest long long. For $type, the name quoted stops at the
  // comma.
  const struct {
    const char* text;
    const char* refusal;
  } cases[] = {
      {"[]", "root: expected an object, found a list"},
      {R"({"level":256})", "root.level: 256 is out of range"},
      {R"({"level":-1})", "root.level: -1 is out of range"},
      {R"({"level":1.5})", "root.level: 1.5 is not a whole number"},
      {R"({"builtAt":9223372036854775808})", "root.builtAt: 9223372036854775808 is out of range"},
      {R"({"heat":1e39})", "root.heat: 1e39 is out of range"},
      {R"({"name":5})", "root.name: expected a text, found 5"},
      {R"({"coin":"Silver"})", "root.coin: unknown name \"Silver\""},
      {R"({"opened":"today"})", "root.opened: Invalid date. today"},
      {R"({"opened":5})", "root.opened: expected a text, found 5"},
      {R"({"size":[1,2,3]})", "root.size: 3 elements are too many"},
      {R"({"annexes":[{},{"prices":{"copper":{"amount":"x"}}}]})",
       "root.annexes[1].prices.copper.amount: expected a number, found the text x"},
      {R"({"reward":{"$type":"System.File, System"}})",
       "root.reward: unknown $type \"System.File\""},
  };
  for (const auto& each : cases) EXPECT_EQ(Refusal<TestForge>(each.text), each.refusal);

  // The good name stands before the bad level, so a reader that wrote straight into the target
  // would already have replaced "kept". A failed read must leave the target as it was.
  TestForge forge;
  forge.name = "kept";
  EXPECT_THROW(FromJson(R"({"name":"new","level":"x"})", forge), JsonError);
  EXPECT_EQ(forge.name, "kept");
}

TEST(Json, RefusesWhatIsNotJson) {
  // The 200 brackets are all closed again further down, so that text is refused for its depth and
  // not for being cut short.
  const std::string deep(200, '[');
  for (const std::string& text :
       {std::string(), std::string("{"), std::string("{} x"), std::string("[1,]"),
        std::string("\"\xC3\x28\""), std::string("{'a':1}"), deep + std::string(200, ']')}) {
    EXPECT_THROW(FromJson<JsonValue>(text), JsonSyntaxError) << text;
  }
  // A comma is missing after the 2. The reader notices at the quote of "c", which follows one
  // space on the third line, hence column 2.
  EXPECT_THAT([] { FromJson<JsonValue>("{\"a\": 1,\n \"b\": 2\n \"c\": 3}"); },
              testing::ThrowsMessage<JsonSyntaxError>(testing::HasSubstr("in line 3, column 2")));
}

TEST(Json, NumbersKeepTheirValueInTheFewestDigits) {
  // Numbers from 1e-5 up to 1e15 are written plainly and others with an exponent: 100000 gives
  // 100000.0, while 1e22 gives 1e+22. NaN and the infinities have no JSON number and become texts.
  const std::pair<double, const char*> doubles[] = {
      {0.1, "0.1"},       {100000, "100000.0"}, {-2.5, "-2.5"},
      {1e-7, "1e-07"},    {1e22, "1e+22"},      {1.0 / 3, "0.3333333333333333"},
      {4.35, "4.35"},     {NAN, "\"NaN\""},     {-INFINITY, "\"-Infinity\""},
      {5e-324, "5e-324"}, {8.41, "8.41"},       {123456789012345.6, "123456789012345.6"}};
  for (const auto& [number, text] : doubles) {
    EXPECT_EQ(ToJson(number), text);
    const auto again = FromJson<double>(text);
    // NaN is unequal to itself, so it needs a test of its own.
    EXPECT_TRUE(again == number || (std::isnan(again) && std::isnan(number))) << text;
  }
  // A float changes to the exponent at 1e7, far earlier than a double.
  EXPECT_EQ(ToJson(16777216.f), "1.6777216e+07");
  EXPECT_EQ(FromJson<float>("1.6777216e+07"), 16777216.f);
}

// One bad byte in a player's name must not make the whole save unreadable.
TEST(Json, WritesReadableTextWhateverATextHolds) {
  // The lone C3 becomes one replacement character and the bracket after it survives. The three
  // bytes of an encoded surrogate and the two of a cut-off character are replaced one by one,
  // which makes the five at the end.
  const std::string broken = "a\xC3(\xED\xA0\x80\xF0\x9F";
  EXPECT_EQ(FromJson<std::string>(ToJson(broken)), "a\uFFFD(\uFFFD\uFFFD\uFFFD\uFFFD\uFFFD");
  // Characters of one to four bytes, and 7F, which is not escaped because just the codes below 20
  // hex are.
  const std::string fine = "aä€😀\x7F";
  EXPECT_EQ(FromJson<std::string>(ToJson(fine)), fine);
}

TEST(Json, DictionariesKeepOrderAndKeys) {
  // Keys that differ in case stay apart, unlike member names of a record. A zero value is written
  // here, since dropping it would lose the key.
  const OrderedMap<std::string, int> words = {{"Wood", 2}, {"wood", 0}, {"a\"b", 1}};
  EXPECT_EQ(ToJson(words), R"({"Wood":2,"wood":0,"a\"b":1})");
  EXPECT_EQ((FromJson<OrderedMap<std::string, int>>(ToJson(words))), words);

  // Names in JSON are texts, so number keys are quoted. The order is that of insertion, not of
  // size.
  const OrderedMap<int, int> numbers = {{5, 1}, {-3, 0}};
  EXPECT_EQ(ToJson(numbers), R"({"5":1,"-3":0})");
  // In the legacy form the key is an ordinary value and so stands without quotes.
  EXPECT_EQ(ToJson(numbers, JsonForm::Legacy), R"([{"key":5,"value":1},{"key":-3,"value":0}])");
  EXPECT_EQ((FromJson<OrderedMap<int, int>>(ToJson(numbers))), numbers);

  const OrderedMap<TestDate, int> days = {{{3}, 1}};
  EXPECT_EQ(ToJson(days), R"({"day 3":1})");
  EXPECT_EQ((FromJson<OrderedMap<TestDate, int>>(ToJson(days))), days);
}

TEST(Json, KindsOfRecordsAreChosenByName) {
  using Steps = std::vector<OneOf<TestStep>>;
  // In turn: a known name, the number of that kind, a name in the wrong case, no name at all, and
  // null. The third shows that kinds are matched with case, unlike members. The last gives an
  // empty OneOf and not an invalid step.
  const char* text = R"([{"type":"Wait","seconds":1.5},{"type":"3"},{"type":"wait"},{},null])";
  const auto steps = FromJson<Steps>(text);
  ASSERT_EQ(steps.size(), 5u);
  EXPECT_EQ(steps[0].As<TestWait>()->seconds, 1.5f);
  EXPECT_TRUE(steps[1]->IsValid());
  EXPECT_FALSE(steps[2]->IsValid());
  EXPECT_EQ(steps[2]->type, "wait");
  EXPECT_FALSE(steps[3]->IsValid());
  EXPECT_FALSE(steps[4]);
}

// Conditions hold further ones of their own kind.
struct TestCondition {
  int level = {};
  OneOf<TestCondition> otherwise = {};

  bool operator==(const TestCondition&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &TestCondition::level}, Field{"otherwise", &TestCondition::otherwise});
};

TEST(Json, RecordsMayHoldTheirOwnKind) {
  // The innermost otherwise is empty, counts as zero and is left out, which ends the chain in the
  // text.
  const TestCondition condition = {1, TestCondition{2, TestCondition{3, {}}}};
  EXPECT_EQ(ToJson(condition), R"({"level":1,"otherwise":{"level":2,"otherwise":{"level":3}}})");
  EXPECT_EQ(FromJson<TestCondition>(ToJson(condition)), condition);
}

TEST(Json, FieldsAreShownAndSetByName) {
  TestForge forge;
  // In turns the address of a forge into that of its heat, so the untyped calls below work on the
  // member alone. The type passed along must be the one of that same field.
  const FieldDescription& heat = *RecordDescriptionOf<TestForge>().Find("heat");
  FromJson(*heat.type, "2.5", heat.In(&forge));
  EXPECT_EQ(forge.heat, 2.5f);
  EXPECT_EQ(ToJson(*heat.type, heat.In(&forge), JsonForm::Compact), "2.5");
  EXPECT_EQ(RecordDescriptionOf<TestForge>().Find("cold"), nullptr);
}

struct TestPrice {
  TestCoin coin = {};
  int amount = {};

  bool operator==(const TestPrice&) const = default;
  static constexpr auto fields =
      Fields(Field{"coin", &TestPrice::coin}, Field{"amount", &TestPrice::amount});
};

// Rules follow the member pointer in the fields list. They are reported through JsonSlips and do
// not make a read fail.
struct TestStall {
  int rent = {};
  // The bound on this record is held against its amount, although coin is listed first: an amount
  // of 4 is reported as "root.entry is 4".
  TestPrice entry = {};
  std::vector<float> tolls = {};
  std::optional<int> pardon = {};
  std::vector<OneOf<TestReward>> prizes = {};
  bool isOpen = {};
  TestCoin takes = {};

  bool operator==(const TestStall&) const = default;
  static constexpr auto fields =
      Fields(Field{"rent", &TestStall::rent, AtLeast(1), AtMost(90)},
             Field{"entry", &TestStall::entry, AtLeast(5)},
             Field{"tolls", &TestStall::tolls, AtLeast(0.7), AtMost(9)},
             Field{"pardon", &TestStall::pardon, AtLeast(1)},
             Field{"prizes", &TestStall::prizes, Required()},
             Field{"isOpen", &TestStall::isOpen, Required()}, Field{"takes", &TestStall::takes});
};

TEST(Json, WhatBreaksTheRulesOfItsFieldIsNamedToWhoeverAsks) {
  using testing::ElementsAre;
  const auto slipsIn = [](std::string_view text) {
    TestStall stall;
    JsonSlips slips;
    FromJson(DescriptionOf<TestStall>(), text, &stall, &slips);
    // The same text read without slips must be accepted and give the same stall, so asking for
    // slips changes nothing in the result.
    EXPECT_EQ(FromJson<TestStall>(text), stall);  // as from a save
    return slips;
  };
  // All of this is in order: Rent differs in case alone, the part of $type after the comma is
  // ignored, and an explicit false satisfies Required. As a float, 0.7 lies just below the double
  // 0.7, yet it must pass the bound.
  const JsonSlips none = slipsIn(R"({"Rent":1,"entry":{"amount":5},"tolls":[0.7,2],
                                     "prizes":[{"$type":"CoinReward, Fair","amount":1}],
                                     "isOpen":false,"takes":7})");
  EXPECT_THAT(none.unknown, testing::IsEmpty());
  EXPECT_THAT(none.wrong, testing::IsEmpty());

  // Nested unknown members are reported before those of the record around them, so sum precedes
  // price. The coin without a name is noticed during reading and comes first among the wrong ones;
  // the others follow in the order of the fields. A missing rent is judged as 0.
  const JsonSlips slips = slipsIn(R"({"price":3,"entry":{"amount":4},"tolls":[1,0.5],"pardon":0,
                                      "prizes":[{"$type":"CoinReward","sum":1}],"isopened":true,
                                      "takes":3})");
  EXPECT_THAT(slips.unknown, ElementsAre("root.prizes[0].sum", "root.price", "root.isopened"));
  EXPECT_THAT(
      slips.wrong,
      ElementsAre("root.takes is 3, which has no meaning", "root.rent is 0 and must be at least 1",
                  "root.entry is 4 and must be at least 5",
                  "root.tolls is 0.5 and must be at least 0.7",
                  "root.pardon is 0 and must be at least 1", "root.isOpen is missing"));

  // Both Infinity and 10 exceed 9, but a list is named once, for its first offender. For Required,
  // null is as good as missing, and the absent pardon breaks no bound.
  EXPECT_THAT(slipsIn(R"({"rent":91,"entry":{"amount":5},"tolls":[2,"Infinity",10],"prizes":null,
                          "isOpen":true})")
                  .wrong,
              ElementsAre("root.rent is 91 and must be at most 90",
                          "root.tolls is inf and must be at most 9", "root.prizes is missing"));
}

TEST(Json, WhatIsNamedHasALine) {
  const char* text = R"({"rent": 1,
                         "prizes": [{"sum": 1}, {
                                     "sum": 2,
                                     "mus": 3}]})";
  EXPECT_EQ(LineOf("root.rent: expected a text", text), 1);
  EXPECT_EQ(LineOf("root.prizes[1].mus has no meaning", text), 4);
  EXPECT_EQ(LineOf("root.prizes[1].amount is missing", text), 3);
}

TEST(Json, AMisspeltMemberIsOneThatIsMissingButForALetter) {
  const auto slipsIn = [](const std::string& name, const std::string& others) {
    TestPrice price;
    JsonSlips slips;
    FromJson(DescriptionOf<TestPrice>(), "{\"" + name + "\":1" + others + "}", &price, &slips);
    // A near miss goes to wrong with a suggestion, any other name to unknown; one name must not be
    // reported in both.
    EXPECT_EQ(slips.unknown.size() + slips.wrong.size(), 1u) << name;
    return slips;
  };
  // Covers one letter added, dropped or exchanged, and two neighbours swapped.
  for (const char* slip : {"amounts", "aamount", "amunt", "mount", "amoun", "amoumt", "amuont"}) {
    EXPECT_THAT(slipsIn(slip, "").wrong, testing::ElementsAre(std::string("root.") + slip +
                                                              " has no meaning; is amount meant?"));
    // With amount present, the odd name cannot be a misspelling of a missing member, so it is
    // merely unknown.
    EXPECT_EQ(slipsIn(slip, R"(,"amount":2)").unknown.size(), 1u) << slip;  // it is there
  }
  // More than one slip away: two letters added, a swap plus a letter, or a letter moved by two
  // places.
  for (const char* other : {"", "a", "amounted", "maount_", "moaunt", "coining"}) {
    EXPECT_EQ(slipsIn(other, "").unknown.size(), 1u) << other;
  }
}

TEST(Json, IndentedTextIsForReading) {
  // Contains an empty object and an empty list, which stay on one line even when indented.
  const auto value = FromJson<JsonValue>(R"({"a":[1,{}],"b":{"c":null},"d":[]})");
  EXPECT_EQ(ToJson(value, JsonForm::Indented),
            "{\n  \"a\": [\n    1,\n    {}\n  ],\n  \"b\": {\n    \"c\": null\n  },\n"
            "  \"d\": []\n}");
}

TEST(JsonValue, CarriesAnyJsonUnchanged) {
  // The thirty-digit number, 1.10 and -0.0 would change if they passed through a numeric type.
  // Null, zero and the empty name are kept, whereas a record leaves out zero fields.
  const char* text =
      R"({"z":1.10,"a":[123456789012345678901234567890,-0.0,true,null,"é\n"],"":{},"n":0})";
  EXPECT_EQ(ToJson(FromJson<JsonValue>(text)), text);
}

TEST(JsonValue, IsReadAndChangedByPath) {
  auto save = FromJson<JsonValue>(R"({"model":{"levels":[{"id":4}],"old":1}})");
  EXPECT_EQ(save.Find("model.levels[0].id")->As<int>(), 4);
  // An index past the end, an index that is no number, an unclosed bracket and a step below a
  // missing member each give null and no exception.
  for (const char* path : {"model.levels[1]", "model.levels[x]", "model.levels[0", "model.id.x"}) {
    EXPECT_EQ(save.Find(path), nullptr) << path;
  }
  *save.Find("model.levels[0].id") = 5;
  // The reward is converted by its concrete type, so no $type is written, and reading it back has
  // to name TestCoinReward.
  save["model"]["reward"] = JsonValue::Of(Coins(1, TestCoin::Copper));
  save["model"].AsObject()->Remove("old");
  EXPECT_EQ(ToJson(save), R"({"model":{"levels":[{"id":5}],"reward":{"amount":1,"coin":1}}})");
  EXPECT_EQ(save.Find("model.reward")->As<TestCoinReward>(), Coins(1, TestCoin::Copper));
}
