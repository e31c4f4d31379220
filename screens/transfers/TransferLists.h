#pragma once

#include "model/market/AuctionsDataWrapper.h"
#include "screens/transfers/SectionHeader.h"
#include "ui/lists/ListControl.h"

// The lists from which the user buys. Their data is the model::AuctionsDataWrapper, of which each shows a part.
namespace screens {

class TransferListControl : public ui::DataControl {
 public:
  static void Describe(base::Description<TransferListControl>& type);

  ui::ListItem* GetPlayerCard(int index) const { return playersList->GetListItem(index); }  // or null

 protected:
  void OnConstructed() { DataControl::OnConstructed(); }
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  SectionHeader& Header() const { return *header; }

 private:
  virtual std::shared_ptr<ui::DataList> Players(const model::AuctionsDataWrapper& market) const = 0;

  std::shared_ptr<SectionHeader> header;
  std::shared_ptr<ui::ListControl> playersList;
};

// Auctions in which the user hasn't bid.
class AuctionPlayerListControl : public TransferListControl {
 public:
  static void Describe(base::Description<AuctionPlayerListControl>& type);

 protected:
  void OnConstructed() { TransferListControl::OnConstructed(); }
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::DataList> Players(const model::AuctionsDataWrapper& market) const override;
};

// Auctions in which he has.
class AuctionShortListControl : public TransferListControl {
 public:
  static void Describe(base::Description<AuctionShortListControl>& type);

 protected:
  void OnConstructed() { TransferListControl::OnConstructed(); }

 private:
  std::shared_ptr<ui::DataList> Players(const model::AuctionsDataWrapper& market) const override;
};

// Players whom scouts have found and he hasn't bought.
class ScoutPlayerListControl : public TransferListControl {
 public:
  static void Describe(base::Description<ScoutPlayerListControl>& type);

 protected:
  void OnConstructed() { TransferListControl::OnConstructed(); }
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::DataList> Players(const model::AuctionsDataWrapper& market) const override;
};

}  // namespace screens
