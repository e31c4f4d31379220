#!/usr/bin/env bash
# run_talvo_report_gen.sh INPUT OUTPUT: draws a page of all results below one folder, OUTPUT/report.html.
exec python3 "$(dirname "$0")/page.py" "$1" "$2"
