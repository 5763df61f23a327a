#!/bin/sh
# Makes the cards and certificates of the lands from screenshots without dots and buttons: certificates.sh FOLDER (harbour.png, forest.png, beach.png, mountain.png; 1280x720)
# Each screenshot shows the model of a land (map-harbour) with some of its animals. Field of view 40 degrees, pitch about 12 degrees, camera positions:
# harbor at -3.2,5,11, forest at 6.4,4.6,11, beach at 8.3,4.8,10, mountain at -7.2,6.6,12.
cd "$(dirname "$0")/../../content/pictures" && made=$(mktemp -d)
rsvg-convert -w 150 ui/icon-star.svg -o $made/star.png
rsvg-convert -w 130 ui/icon-medal.svg -o $made/medal.png
convert -size 872x310 xc:black -fill white -draw "roundrectangle 0,0 871,309 34,34" $made/mask.png
for land in harbour:2E9BE0 forest:3DA64B beach:F5A623 mountain:8E7BE0; do
  name=${land%:*} color="#${land#*:}"
  convert "$1/$name.png" -gravity center -crop 556x632+0+0 +repage -resize 232x264! -quality 84 lands/land-$name.jpg
  convert "$1/$name.png" -gravity center -crop 1240x440+0-60 +repage -resize 872x310! $made/mask.png -alpha off -compose CopyOpacity -composite $made/view.png
  convert -size 960x672 "xc:$color" -fill "#FFF8E8" -draw "roundrectangle 18,18 941,653 46,46" -fill none -stroke "$color" -strokewidth 5 -draw "roundrectangle 32,32 927,639 36,36" \
    $made/view.png -geometry +44+44 -composite $made/star.png -geometry +64+480 -composite $made/star.png -geometry +746+480 -composite $made/medal.png -geometry +415+296 -composite -quality 82 lands/certificate-$name.jpg
done
rm -r $made
