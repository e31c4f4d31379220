"""figures.py INPUT OUTPUT: the figures of the reports in one folder, as OUTPUT/results.json."""

import json
import statistics
import sys
from pathlib import Path

from reports import Reports, share, team


def pass_length(row):
    along = (float(row["PassingPositionX"]) - float(row["ReceivingPositionX"])) * 105
    across = (float(row["PassingPositionZ"]) - float(row["ReceivingPositionZ"])) * 68
    return (along**2 + across**2) ** 0.5


def possession(reports):
    holders = [frame["MovementBallData"]["PlayerWithTheBallId"] for frame in reports.frames]
    holders = [holder for holder in holders if holder >= 0]
    return 100 * sum(team(holder) == 0 for holder in holders) / max(len(holders), 1)


def figures(reports):
    lengths = [pass_length(row) for row in reports.passes] or [0]
    speeds = [player["Speed"] for frame in reports.frames for player in frame["PlayerMovementData"]] or [0]
    goals = [row for row in reports.shots if row["GoalScored"] == "True"]
    yield "passes a minute", "Passes by both teams", "Avg", 60 * len(reports.passes) / reports.seconds
    yield "pass completion", "Percent that reach whom they were meant for", "Avg", share(reports.passes, "IsSuccess")
    yield "one-touch passes", "Percent of all passes", "Avg", share(reports.passes, "IsOneTouchPass")
    yield "pass length", "Metres", "Median", statistics.median(lengths)
    yield "shots a match", "By both teams in 90 minutes", "Avg", reports.a_match(len(reports.shots))
    yield "goals a match", "By both teams in 90 minutes", "Avg", reports.a_match(len(goals))
    yield "tackles a match", "In 90 minutes", "Avg", reports.a_match(len(reports.tackles))
    yield "tackles won", "Percent", "Avg", share(reports.tackles, "IsSuccess")
    yield "possession", "Percent of the time on the ball that the first team has", "Avg", possession(reports)
    yield "running speed", "Metres a second, of all players", "Avg", statistics.mean(speeds)
    yield "time played", "Seconds", "SingleNumber", reports.seconds


def main(source, target):
    metrics = [
        {"MetricId": name, "Description": text, "Interpretation": kind, "Value": f"{value:.2f}"}
        for name, text, kind, value in figures(Reports(source))
    ]
    Path(target).mkdir(parents=True, exist_ok=True)
    (Path(target) / "results.json").write_text(json.dumps({"Metrics": metrics}, indent=1))


if __name__ == "__main__":
    main(*sys.argv[1:3])
