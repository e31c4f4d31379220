#pragma once

#include "model/packs/PackModel.h"
#include "ui/controls/DataControl.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/motion/TimelineAddon.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// A pack that becomes ready by and by. A tap opens it, or tells what it waits for. Its data is a list of
// model::PackDataWrapper, of which it shows the first:
//
//   goalsPackControl->SetData(model::PackModel::Instance().Data()->goalPacks);
class PackPanel : public ui::DataControl, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<PackPanel>& type);

  void StartGlowAnimation();  // runs over a ready pack only
  void StopGlowAnimation();

  void Update(float deltaSeconds) override;

 protected:
  using Slots = model::PackModelDataWrapper::Slots;

  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

  virtual const Slots& SlotsOf(const model::PackModelDataWrapper& packs) const = 0;
  virtual void Open(const std::string& packId, model::PackModel::Opened callback) = 0;
  virtual std::string Explanation() const = 0;
  virtual void ShowPictures(bool isReady) = 0;
  virtual bool HasGoals() const { return false; }  // to collect once the time is over

  std::shared_ptr<ui::Image> frontPackImage, backPackImage;

 private:
  const model::PackDataWrapper* Pack() const;  // null while there is none
  void OnButtonClick();
  void ShowGoals(const model::PackDataWrapper& pack);
  void ShowTimeLeft();

  std::shared_ptr<ui::Group> goalsGroup, timerGroup, claimGroup;
  std::shared_ptr<ui::ProgressImage> goalProgressImage;
  std::shared_ptr<ui::Label> goalsLabel, timerLabel;
  std::shared_ptr<ui::Image> background, backgroundGroup, completeGlowImage;
  int64_t shownSeconds = -1;
};

class GoalsPackControl : public PackPanel {
 public:
  static void Describe(base::Description<GoalsPackControl>& type) { type.Name("GoalsPackControl").Base<PackPanel>(); }

 protected:
  const Slots& SlotsOf(const model::PackModelDataWrapper& packs) const override { return packs.goalPacks; }
  void Open(const std::string& packId, model::PackModel::Opened callback) override;
  std::string Explanation() const override;
  void ShowPictures(bool isReady) override;
  bool HasGoals() const override { return true; }
};

class FreePacksControl : public PackPanel {
 public:
  static void Describe(base::Description<FreePacksControl>& type) { type.Name("FreePacksControl").Base<PackPanel>(); }

 protected:
  const Slots& SlotsOf(const model::PackModelDataWrapper& packs) const override { return packs.freePacks; }
  void Open(const std::string& packId, model::PackModel::Opened callback) override;
  std::string Explanation() const override;
  void ShowPictures(bool isReady) override;
};

// Lights the packs that are ready. They wobble when the one that is next is among them. Both pictures have a
// TimelineAddon.
void ShowFreePacks(ui::Image& front, ui::Image& back, bool isNextReady);

}  // namespace screens
