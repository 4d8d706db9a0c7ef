#!/bin/sh
# Measures how fast the game draws; docs/speed.md tells what the numbers mean.
set -e
cd "$(dirname "$0")/.."
dotnet build -c Release src/Desktop -v quiet -nologo
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
screen=
[ -n "$DISPLAY" ] || screen="xvfb-run -a"

measure()
{
    echo "== $1"
    shift
    $screen dotnet src/Desktop/bin/Release/net10.0/Zelk.dll --silent --size 720x1280 --data "$data" --fps "$@" --shot "$data/last.png" | grep -E "^(Login|From|Work|The last|[0-9]+ frames)"
}

measure "The very first start, up to the first battle" --live --frames 400 --press guestButton@150
measure "A room with 20 monsters" --open SampleRoom --frames 300
measure "A full battle" --open FullBattle --frames 300
