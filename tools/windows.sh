#!/bin/sh
# Presses "Play at once" in the program for Windows: tools/windows.sh [SCREEN [SCALING [PROGRAM]]]; docs/looking.md tells more.
set -e
cd "$(dirname "$0")/.."
type wine Xvfb xdotool | grep "not found" && exit 1
screen=${1:-1920x1080}
scaling=${2:-100}
data=$(mktemp -d)
program=${3:-$data/program}
# Older Wines can't run .NET with its protection of compiled code.
export WINEPREFIX="$data/wine" WINEDEBUG=-all DOTNET_EnableWriteXorExecute=0

tidy()
{
    set +e
    wineserver -k
    kill "$display"
    wait
    rm -rf "$data"
} 2>/dev/null
trap tidy EXIT

await()
{
    for _ in $(seq 90); do
        ! grep -aqs "Show: $1" "$data"/player/Log/* || return 0
        sleep 1
    done
    echo "$screen, $scaling %: $2"
    exit 1
}

[ -n "$3" ] || dotnet publish src/Desktop -c Release -r win-x64 --self-contained -o "$program" -v quiet -nologo

Xvfb -displayfd 3 -screen 0 "${screen}x24" 3>"$data/display" 2>/dev/null &
display=$!
until [ -s "$data/display" ]; do
    kill -0 "$display"
    sleep 0.1
done
export DISPLAY=":$(cat "$data/display")"

# Its own choice may be a Windows that .NET no longer runs on, and that scales otherwise.
wine winecfg -v win10 >/dev/null 2>&1
wine reg add 'HKCU\Control Panel\Desktop' /v LogPixels /t REG_DWORD /d $((96 * scaling / 100)) /f >/dev/null 2>&1
wineserver -w
wine "$program/Zelk.exe" --silent --data "$data/player" >/dev/null 2>&1 &
await LoginUI "the game didn't start"
sleep 5
window=$(xdotool search --name '^Zelk$')
eval "$(xdotool getwindowgeometry --shell "$window")"
# As quick as a tap can be, where the button is drawn.
xdotool mousemove --window "$window" $((WIDTH / 2)) $((HEIGHT * 914 / 1000)) sleep 0.5 mousedown 1 mouseup 1
await BattleUI "the press was not heard"
echo "$screen, $scaling %: the press was heard"
