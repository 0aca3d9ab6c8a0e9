#pragma once

#include <string>

class BaseCurrencyIAPModel;
class IAPProductModel;

struct IAPUtils {
  // How many times as much an offer gives for its price as the reference pack does, for a tag.
  static int GetValueTagMultiplier(const BaseCurrencyIAPModel& reference, int amount, double price);
  // The price text for so many of it: "$3.98" for 2 of "$1.99", "3.98 €" for 2 of "1,99 €".
  static std::string MultiplyPrice(const IAPProductModel& product, double factor);
};
