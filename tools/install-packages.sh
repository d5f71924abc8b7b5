# Sourced by ./play and ./test.

# Installs the Debian packages that the game needs and those named, as far as they are missing.
install_packages() {
  local needed missing=() as_root=() package
  needed=(
    g++ cmake ninja-build pkg-config mold ccache
    libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
    nlohmann-json3-dev libcurl4-openssl-dev
    librsvg2-bin fonts-ebgaramond fonts-dejavu-core fonts-noto-cjk
    "$@"
  )
  for package in "${needed[@]}"; do
    [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
  done
  if [ ${#missing[@]} -gt 0 ]; then
    echo "Installing: ${missing[*]}"
    if [ "$(id -u)" -ne 0 ]; then
      as_root=(sudo)
      if ! command -v sudo >/dev/null; then
        echo "These packages are missing and there is no sudo to install them with. As root, run:" >&2
        echo "  apt-get install ${missing[*]}" >&2
        exit 1
      fi
    fi
    if ! { "${as_root[@]}" apt-get update -qq &&
           "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null; }; then
      echo "Could not install: ${missing[*]}. Install them by hand and run this again." >&2
      exit 1
    fi
  fi
}
