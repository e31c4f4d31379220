/*
 * Lists the models that are filled for a logged-in user and fixes their order, which decides who
 * is ready when another one is filled. The list owns nothing: it holds the addresses of instances
 * that exist without it, so each call builds a new vector over the same models. A UserStateModel
 * is made from it and does the filling and clearing.
 */
#include "startup/GameModels.h"

#include "match/flow/MatchModel.h"
#include "match/flow/MatchResults.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/DivisionModel.h"
#include "model/competitions/LeaderboardsModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/competitions/TripleCrownModel.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/languages/LanguageModel.h"
#include "model/mails/SurveyModel.h"
#include "model/market/AuctionsModel.h"
#include "model/packs/PackModel.h"
#include "model/quests/QuestsModel.h"
#include "model/shop/OffersModel.h"
#include "model/shop/ShopModel.h"
#include "model/shop/SponsorsModel.h"
#include "model/squad/SquadModel.h"
#include "model/support/HelpshiftModel.h"
#include "model/training/TrainingModel.h"
#include "model/traits/TraitsModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"

namespace startup {

// Those that others ask while they are filled come first.
std::vector<model::IGameModel*> GameModels() {
  // A new model goes behind those it reads while it is filled, as one further down has not been
  // filled for this login yet. Moving an entry changes the order of ticks and clearing too, since
  // all three follow this list. SocialNetworkModel, MailsModel and StoreModel are not in it; the
  // login's ClearAllModels clears them one by one.
  return {
      &model::HelpshiftModel::Instance(),
      &model::LanguageModel::Instance(),
      &model::WalletModel::Instance(),
      &match::MatchModel::Instance(),
      &model::UserModel::Instance(),
      &match::MatchResults::Instance(),
      &model::TrophyRoadModel::Instance(),
      &model::TrainingModel::Instance(),
      &model::TraitsModel::Instance(),
      &model::WeeklyBuffsModel::Instance(),
      &model::SquadModel::Instance(),
      &model::PackModel::Instance(),
      &model::TutorialModel::Instance(),
      &model::LeaderboardsModel::Instance(),
      &model::LeagueModel::Instance(),
      &model::CupModel::Instance(),
      &model::ChampionsLeagueModel::Instance(),
      &model::TripleCrownModel::Instance(),
      &model::DivisionModel::Instance(),
      &model::SurveyModel::Instance(),
      &model::OffersModel::Instance(),
      &model::ShopModel::Instance(),
      &model::AuctionsModel::Instance(),
      &model::SponsorsModel::Instance(),
      &model::QuestsModel::Instance(),
      &model::ContractNegotiationsModel::Instance(),
  };
}

bool IsTutorialFinished() { return model::TutorialModel::Instance().IsEverythingFinished(); }

}  // namespace startup
