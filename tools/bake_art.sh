#!/bin/sh
# Turns the drawings of content/ into what the game reads.
#   bake_art.sh bake DRAWING.svg PICTURE.png     twice its size, or data-bake times when the <svg> tag says so
#   bake_art.sh sizes CONTENT LIST OUT.json      {"path/in/content.svg":[width,height], ...}
set -eu

# The value of an attribute of the <svg> tag, which must stand on the first line of the file.
attribute() {
  sed -n "1s/.* $2=\"\([0-9.]*\)\".*/\1/p" "$1"
}

case "$1" in
bake)
  scale=$(attribute "$2" data-bake)
  mkdir -p "$(dirname "$3")"
  # Every build folder needs the same pictures: each is baked once. A drawing may show another one beside it.
  shown=$(sed -n "s|.*<image .*href=\"\([^\"]*\.svg\)\".*|$(dirname "$2")/\1|p" "$2")
  cache=${XDG_CACHE_HOME:-${HOME:-/tmp}/.cache}/quoddle-art
  baked=$cache/$( (cat "$2" ${shown:+"$shown"}; echo "${scale:-2}") | sha256sum | cut -c 1-32).png
  if ! mkdir -p "$cache" 2>/dev/null || [ ! -w "$cache" ]; then
    rsvg-convert -z "${scale:-2}" "$2" -o "$3.tmp"
    mv "$3.tmp" "$3"
    exit
  fi
  if [ ! -s "$baked" ]; then
    rsvg-convert -z "${scale:-2}" "$2" -o "$baked.$$"
    mv "$baked.$$" "$baked"
  fi
  cp "$baked" "$3.tmp"
  mv "$3.tmp" "$3"
  ;;
sizes)
  mkdir -p "$(dirname "$4")"
  awk -v folder="$2" '
    function attribute(name) {
      if (!match(tag, " " name "=\"[0-9.]+\"")) {
        print $0 ": the first line must hold the <svg> tag with width and height in pixels" > "/dev/stderr"
        exit 1
      }
      return substr(tag, RSTART + length(name) + 3, RLENGTH - length(name) - 4)
    }
    BEGIN { printf "{" }
    $0 != "" {
      picture = folder "/" $0
      tag = ""
      getline tag < picture
      close(picture)
      printf "%s\n\"%s\":[%s,%s]", separator, $0, attribute("width"), attribute("height")
      separator = ","
    }
    END { printf "\n}\n" }' "$3" > "$4.tmp"
  mv "$4.tmp" "$4"
  ;;
*)
  sed -n '2,4p' "$0" >&2
  exit 2
  ;;
esac
