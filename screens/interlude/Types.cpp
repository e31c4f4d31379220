#include "screens/interlude/ChanceRenderer.h"
#include "screens/interlude/ChancesCircleControl.h"
#include "screens/interlude/ChancesDistributionRenderer.h"
#include "screens/interlude/HighlightControl.h"
#include "screens/interlude/MatchTransitionControl.h"
#include "screens/interlude/SquadControl.h"
#include "screens/interlude/TacticsControl.h"
#include "screens/interlude/TeamSquadVsControl.h"
#include "screens/interlude/TeamVsControl.h"
#include "screens/interlude/TimelineActionRenderer.h"
#include "screens/interlude/UserTestPanels.h"

namespace screens {

void RegisterInterludeTypes() {
  base::RegisterTypes<BallIconChanceRenderer,                              //
                      ChanceRenderer,                                      //
                      ChanceRenderer::ChanceRendererData,                  //
                      ChancesCircleControl,                                //
                      ChancesDistributionRenderer,                         //
                      HighlightControl,                                    //
                      MatchChanceIndicatorListItem,                        //
                      MatchChancesControl,                                 //
                      MatchChancesListItem,                                //
                      MatchChancesListItem::MatchChancesData,              //
                      MatchEndedControl,                                   //
                      MatchFinishedControl,                                //
                      MatchStartedControl,                                 //
                      MatchTeamControl,                                    //
                      MatchTitleControl,                                   //
                      MatchTransitionControl,                              //
                      MatchVsControl,                                      //
                      SquadControl,                                        //
                      TacticsControl,                                      //
                      TeamSquadVsControl,                                  //
                      TeamVsControl,                                       //
                      TimelineActionRenderer,                              //
                      TimelineActionRenderer::TimelineActionRendererData,  //
                      TransitionControl,                                   //
                      VeskStepper>();
}

}  // namespace screens
