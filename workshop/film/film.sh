#!/bin/sh
# Records a film of any scene of the game: film.sh SCENE FILE.film [SECONDS] [SOUND.ogg]
# Frames are rendered one by one, so the speed of the machine makes no difference.
set -e
scene=$1 file=$2 seconds=${3:-3} sound=$4
cd "$(dirname "$0")/../.."
dotnet run --project src/Zidaz -c Release -- --scene "$scene" --film "$file" --after "${AFTER:-1}" --length "$seconds" \
  --rate "${RATE:-12}" --size "${SIZE:-480x270}" ${sound:+--track "$sound"}
