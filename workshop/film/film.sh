#!/bin/sh
# Makes a film from any scene of the game: film.sh SCENE FILE.film [SECONDS] [SOUND.ogg]
# The program draws one picture after the other, so a slow machine makes the same film as a fast one.
set -e
scene=$1 file=$2 seconds=${3:-3} sound=$4
cd "$(dirname "$0")/../.."
dotnet run --project src/Zidaz -c Release -- --scene "$scene" --film "$file" --after "${AFTER:-1}" --length "$seconds" \
  --rate "${RATE:-12}" --size "${SIZE:-480x270}" ${sound:+--track "$sound"}
