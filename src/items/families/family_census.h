#pragma once

#include <vector>

#include "catalog/item_catalog.h"
#include "items/families/family_stock.h"
#include "items/families/generator_rates.h"

struct HeldItem {
  int id = 0;
  int charges = 0;  // of a generator that is tapped
};

// Everything that counts for the families at one moment.
struct Holdings {
  std::vector<HeldItem> items;  // on the board, in bags and in storage
  std::vector<int> inRewardBox;
  std::vector<int> owed;  // to orders
};

// The sums of one family.
struct ItemFamily {
  ItemRecord top;             // its highest level, whose type is the family's
  ItemRecord firstGenerator;  // its lowest level that is one; may be null
  FamilyStock stock;
  GeneratorRates rates;
  int firstGeneratorCharges = 0;
  int collectedValue = 0;

  int Id() const { return top->CategoryId(); }
  BoardItemType Type() const { return top->itemType; }
};

using FamilyCensus = OrderedMap<int, ItemFamily>;  // in the order of the catalog

FamilyCensus TakeCensus(const ItemCatalog& catalog, const Holdings& holdings);

// The part that makes an item a generator; null when it is none.
const SourceItemSettings* GeneratorPartOf(const BoardItemSettings& item);
