"""Reads the reports that matches write."""

import csv
import json
from pathlib import Path

MATCH_SECONDS = 90 * 60


class Reports:
    """What was recorded into one folder. Positions run from 0 to 1 along and across the pitch."""

    def __init__(self, folder):
        self.folder = Path(folder)
        self.passes = self._rows("passing.csv")
        self.shots = self._rows("shooting.csv")
        self.tackles = self._rows("tackling.csv")
        self.receives = self._rows("receiving.csv")
        self.meta = json.loads((self.folder / "meta.json").read_text())
        self.frames = json.loads((self.folder / "locomotion.json").read_text())["MovementFrameData"]
        self.seconds = max(self.meta["AnimationTimeEnd"], 1)

    def _rows(self, name):
        with open(self.folder / name, newline="") as file:
            return list(csv.DictReader(file))

    def a_match(self, count):
        return count * MATCH_SECONDS / self.seconds


def team(player_id):
    return int(player_id) // 11


def share(rows, column):
    return 100 * sum(row[column] == "True" for row in rows) / max(len(rows), 1)
