#!/usr/bin/env bash
# run_talvo.sh INPUT OUTPUT: works out figures of the reports in one folder and writes them as OUTPUT/results.json.
exec python3 "$(dirname "$0")/figures.py" "$1" "$2"
