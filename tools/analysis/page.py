"""page.py INPUT OUTPUT: one page about everything that was played, OUTPUT/report.html."""

import json
import sys
from html import escape
from pathlib import Path

from reports import Reports, team

LENGTH, WIDTH = 525, 340  # of a drawn pitch
TEAMS = ("#e4572e", "#2e86de")
STYLE = """
body { font: 15px/1.5 system-ui, sans-serif; background: #10151c; color: #e8edf2; margin: 2em auto; max-width: 1150px }
h1 { font-weight: 600 } h2 { font-weight: 500; margin-top: 2em; border-bottom: 1px solid #2c3746 }
.figures { display: flex; flex-wrap: wrap; gap: 12px }
.figure { background: #1a222d; border-radius: 10px; padding: 12px 18px; min-width: 120px }
.figure b { display: block; font-size: 26px; font-weight: 600 } .figure span { color: #93a1b1 }
.pitches { display: flex; flex-wrap: wrap; gap: 24px; margin-top: 20px } figcaption { color: #93a1b1 }
figure { margin: 0 }
"""


def at(x, z):
    return float(x) * LENGTH, float(z) * WIDTH


def pitch(caption, drawing):
    line = 'fill="none" stroke="#ffffff55" stroke-width="1.5"'
    box, height = 0.157 * LENGTH, 0.593 * WIDTH
    top = (WIDTH - height) / 2
    lines = (
        f'<rect width="{LENGTH}" height="{WIDTH}" rx="3" fill="#1f6b43"/>{drawing}'
        f'<rect x="1" y="1" width="{LENGTH - 2}" height="{WIDTH - 2}" {line}/>'
        f'<path d="M{LENGTH / 2} 0V{WIDTH}" {line}/><circle cx="{LENGTH / 2}" cy="{WIDTH / 2}" r="46" {line}/>'
        f'<rect x="0" y="{top}" width="{box}" height="{height}" {line}/>'
        f'<rect x="{LENGTH - box}" y="{top}" width="{box}" height="{height}" {line}/>'
    )
    return f'<figure><svg width="{LENGTH}" height="{WIDTH}">{lines}</svg><figcaption>{caption}</figcaption></figure>'


def passes(reports):
    drawing = ""
    for row in reports.passes:
        x1, y1 = at(row["PassingPositionX"], row["PassingPositionZ"])
        x2, y2 = at(row["ReceivingPositionX"], row["ReceivingPositionZ"])
        arrived = row["IsSuccess"] == "True"
        drawing += (
            f'<path d="M{x1:.0f} {y1:.0f}L{x2:.0f} {y2:.0f}" stroke="{TEAMS[team(row["PassingPlayerId"])]}"'
            f' opacity="{0.6 if arrived else 0.25}" stroke-width="{1.6 if arrived else 1}"/>'
            f'<circle cx="{x2:.0f}" cy="{y2:.0f}" r="2" fill="{TEAMS[team(row["PassingPlayerId"])]}"/>'
        )
    return pitch("Passes, each with a dot where it was to arrive. Those that did are stronger.", drawing)


def shots(reports):
    drawing = ""
    for row in reports.shots:
        x, y = at(row["PlayerPositionX"], row["PlayerPositionZ"])
        goal = row["GoalScored"] == "True"
        colour = TEAMS[team(row["PlayerId"])]
        drawing += (
            f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{7 if goal else 5}" fill="{colour if goal else "none"}"'
            f' stroke="{"#fff" if goal else colour}" stroke-width="2"/>'
        )
    return pitch("Shots. The filled ones were goals.", drawing)


def heat(caption, places):
    columns, rows = 30, 20
    counts = [[0] * columns for _ in range(rows)]
    for x, z in places:
        if 0 <= x < 1 and 0 <= z < 1:
            counts[int(z * rows)][int(x * columns)] += 1
    busiest = max(max(row) for row in counts) or 1
    drawing = "".join(
        f'<rect x="{j * LENGTH / columns:.1f}" y="{i * WIDTH / rows:.1f}" width="{LENGTH / columns + 0.5:.1f}"'
        f' height="{WIDTH / rows + 0.5:.1f}" fill="#ffe14d" opacity="{0.9 * (count / busiest) ** 0.6:.2f}"/>'
        for i, row in enumerate(counts)
        for j, count in enumerate(row)
        if count
    )
    return pitch(caption, drawing)


def positions(reports, of_team):
    for frame in reports.frames:
        for player in frame["PlayerMovementData"]:
            if team(player["PlayerId"]) == of_team and player["PlayerId"] % 11:
                yield player["Position"]["x"], player["Position"]["z"]


def section(results):
    folder = results.parent.parent
    reports = Reports(folder)
    metrics = json.loads(results.read_text())["Metrics"]
    boxes = "".join(
        f'<div class="figure" title="{escape(one["Description"])}"><b>{float(one["Value"]):.4g}</b>'
        f'<span>{escape(one["MetricId"])}</span></div>'
        for one in metrics
    )
    ball = ((frame["MovementBallData"]["Position"]["x"], frame["MovementBallData"]["Position"]["z"])
            for frame in reports.frames)
    drawings = (
        passes(reports)
        + shots(reports)
        + heat("Where the ball was", ball)
        + heat("Where the field players of the first team were", positions(reports, 0))
    )
    name = escape(folder.name) if folder.name != "FullMatchTest" else "All matches"
    return f'<h2>{name}</h2><div class="figures">{boxes}</div><div class="pitches">{drawings}</div>'


def main(source, target):
    sections = "".join(section(results) for results in sorted(Path(source).rglob("Results/results.json")))
    page = f'<!doctype html><meta charset="utf-8"><title>Matches</title><style>{STYLE}</style><h1>Matches</h1>{sections}'
    Path(target, "report.html").write_text(page)


if __name__ == "__main__":
    main(*sys.argv[1:3])
