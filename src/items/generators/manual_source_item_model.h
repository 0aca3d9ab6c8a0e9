#pragma once

#include "items/generators/source_item_model.h"

class IEnergyModel;
class ISuperChargeModel;
class RiggedItemGenerator;

// A generator that is tapped, as a rule for energy. Open luggage is one too.
class ManualSourceItemModel final : public BaseSourceItemModel {
 public:
  ManualSourceItemModel(BoardItemModel& item, const SourceServices& services, IEnergyModel& energy,
                        RiggedItemGenerator& script, ISuperChargeModel& superCharge);

  bool SpendsEnergy() const { return settings_.spendsEnergy; }
  bool OffersEnergy() const;   // a tap does: there is too little for it
  bool HasDurability() const;  // false: it is used up
  std::optional<int> DroppedItemOnDestroy() const { return settings_.droppedItemOnDestroy; }

  int SuperChargeLevelId() const;
  bool IsSuperChargeItemForbidden() const;
  const Event<>& OnStateUpdated() const;  // Elbow grease has changed

  std::optional<int> CreateItem() override;

  void Initialize() override;
  void TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) override;

 private:
  int DrawItemId() const;
  bool PayForTap();

  IEnergyModel& energy_;
  RiggedItemGenerator& script_;
  ISuperChargeModel& superCharge_;
};
