#pragma once

#include "model/buffs/WeeklyBuffsModel.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// Players of which country are better this season, and of which ones in the seasons around it.
//
//   app->Popups().Open<BuffInfoPopup>();
class BuffInfoPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<BuffInfoPopup>& type);

 protected:
  void OnConstructed(bool shouldShowAllSeasons = true);
  void OnStart() override;

 private:
  bool shouldShowAllSeasons = true;
  std::shared_ptr<ui::ScrollList> buffsList;
  std::shared_ptr<ui::Label> buffExplanation;
};

// One season of it.
class BuffInfoRenderer : public ui::ListItem {
 public:
  struct BuffInfoRendererData {
    model::WeeklyBuffsModel::Buff buff;
    int32_t seasonsAhead = 0;  // -1: the last one
  };

  static void Describe(base::Description<BuffInfoRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> holder;
  std::shared_ptr<ui::Image> flagImage;
  std::shared_ptr<ui::Label> buffTitle, buffName, ovrValue;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
};
void Describe(base::Description<BuffInfoRenderer::BuffInfoRendererData>& type);

}  // namespace screens
