#include "tools/scenarios/suites/RecordedSituation.h"
#include "tools/scenarios/suites/Suites.h"

// Moments before a pass behind the line. To be watched.
namespace football {
namespace {

const RecordedSituation BeforeKillerPass = {
    .left = {{{-51.36418f, -0.04221526f, 92.28349f},
              {2.992317f, 23.07719f, -177.2456f},
              {-7.160885f, 8.000705f, 123.0848f},
              {-7.336387f, -4.251654f, 52.79134f},
              {1.864946f, -21.26759f, 17.2072f},
              {17.28209f, 6.507463f, 110.7739f},
              {18.5058f, -2.732811f, 160.3633f},
              {28.85361f, -19.33927f, 68.31866f},
              {19.08874f, 24.51785f, 110.0396f},
              {28.66511f, 10.90321f, -0.3217163f},
              {32.92018f, 1.964457f, -169.016f}}},
    .right = {{{51.20969f, -0.1038973f, -94.78729f},
               {27.36527f, -15.80563f, -41.59244f},
               {33.09985f, 3.312189f, -115.3063f},
               {34.15795f, 7.089085f, -115.8506f},
               {27.98624f, 19.62134f, -130.3896f},
               {18.81873f, -8.490409f, -53.23883f},
               {21.42975f, 5.044625f, -128.8008f},
               {18.96536f, 20.70372f, 133.0948f},
               {19.05563f, -17.14027f, 125.9992f},
               {8.360687f, -3.635301f, 44.33141f},
               {7.792256f, 5.928895f, 130.0255f}}},
    .ballCarrier = 6,
    .ball = {18.67963f, 0.11f, -2.886016f},
};

RecordedSituation BeforeThroughPass() {
  RecordedSituation situation = {
      .left = {{{-50.77782f, 0.3671019f, 77.94601f},
                {11.85234f, 13.17752f, 44.97418f},
                {2.247403f, 8.952251f, 56.56289f},
                {1.421987f, -1.954433f, 47.27735f},
                {6.689017f, -19.4737f, 57.07874f},
                {32.24369f, 0.03657189f, -40.97427f},
                {11.25445f, 0.9463021f, 57.41266f},
                {27.24708f, -15.80402f, -152.7861f},
                {26.15078f, 28.59772f, 84.01121f},
                {30.15569f, 0.1161043f, -5.204895f},
                {10.46353f, 8.228264f, -18.59772f}}},
      .right = {{{50.4184f, 0.7285694f, -70.72131f},
                 {30.16434f, -11.63997f, -115.42f},
                 {30.49655f, -1.596706f, -49.36096f},
                 {31.03011f, 1.448483f, -75.70221f},
                 {20.91497f, 28.05678f, 20.96674f},
                 {13.92486f, 0.5627025f, 51.44293f},
                 {12.80071f, 7.383968f, 24.50946f},
                 {10.20618f, 21.77918f, 3.451171f},
                 {11.33366f, -19.37808f, 53.36404f},
                 {-2.97816f, -1.431553f, 45.07605f},
                 {-1.796589f, 9.144262f, 63.20994f}}},
      .ballCarrier = 1,
      .ball = {12.77046f, 0.1146328f, 13.99218f},
  };
  for (FormationPositionData& place : situation.leftFormation) place.position.x = 0.8f * place.position.x + 0.2f;
  situation.rightFormation[4].position.z = -0.1f;
  return situation;
}

std::shared_ptr<IntegrationTest> ThroughPassTest() {
  return BeforeThroughPass()
      .Restore()
      .ScriptBegin(0, 8)
      .ExecuteAttackingRunLogic(10)
      .ScriptEnd()
      .ScriptBegin(0, 1)
      .MoveRight(SpeedCategory::Run, 0.8f)
      .FullAIBehaviour()
      .ScriptEnd()
      .SetDuration(5)
      .Build();
}

}  // namespace

void AddAttackingRunsTests(ScenarioCatalogue& catalogue) {
  TestBatch batch(catalogue, "Passing Tests/Attacking Run Tests", {.useForAutomatedTesting = false});
  batch.Add("KillerThroughPassTest", [] { return BeforeKillerPass.Restore().Build(); });
  batch.Add("ThroughPassTest", &ThroughPassTest);
}

}  // namespace football
