#!/bin/sh
# Prepares another version beside the running one, which uses its own files to its end. The next start puts it in place.
#   ./update.sh            prepares the newest version, and tries it on a copy of the data
#   ./update.sh back       prepares the one before the last update
#   ./update.sh install    puts the prepared one in place; `npm run live` calls it
set -eu
cd "$(dirname "$0")"

next=.next-version     # Complete as soon as it has the file `commit`
former=.former-version # The packages of the version before
former_commit=refs/former-version

end() {
  echo "$1" >&2
  exit 1
}

# Most updates need the same packages, which then take neither time nor space.
add_packages() {
  for version in . "$former"; do
    cmp -s "$version/package-lock.json" "$next/package-lock.json" || continue
    for packages in "$version"/node_modules "$version"/*/node_modules; do
      [ ! -d "$packages" ] || cp -al "$packages" "$next/${packages#"$version"/}"
    done
    return
  done
  rm -rf "$former"
  (cd "$next" && npm ci --no-audit --no-fund)
}

prepare() {
  rm -rf "$next"
  mkdir "$next"
  git archive "$1" | tar -x -C "$next"
  # Prices of your own, for example
  git diff --quiet HEAD || git diff --binary HEAD | git apply --directory="$next"
  add_packages
  rm -rf "$former"
}

finish() {
  git rev-parse "$1" >"$next/commit"
  echo 'The version is prepared. Now restart the server.'
}

update() {
  git fetch --quiet
  git merge-base --is-ancestor HEAD '@{upstream}' || end 'This folder has commits of its own, so please merge the new ones.'
  [ "$(git rev-parse HEAD)" != "$(git rev-parse '@{upstream}')" ] || end 'This is the newest version.'
  git read-tree -m -u --dry-run HEAD '@{upstream}' || end 'The new version changes files that you have changed, too.'
  prepare '@{upstream}'
  npm run --silent trial -w backend -- "$next" || {
    rm -rf "$next"
    end 'The new version can’t start with your data and settings. Nothing has changed.'
  }
  echo keep >"$next/data"
  finish '@{upstream}'
}

back() {
  git rev-parse --quiet --verify "$former_commit" >/dev/null || end 'There was no update yet.'
  npm run --silent former -w backend -- loss
  prepare "$former_commit"
  echo return >"$next/data"
  finish "$former_commit"
}

move_packages() {
  for packages in "$1"/node_modules "$1"/*/node_modules; do
    [ -d "$packages" ] || continue
    target="$2/${packages#"$1"/}"
    mkdir -p "$(dirname "$target")"
    mv "$packages" "$target"
  done
}

# If the machine stops in between, the next start goes on.
install() {
  if [ -e "$next/data" ]; then
    npm run --silent former -w backend -- "$(cat "$next/data")"
    rm "$next/data"
  fi
  commit=$(cat "$next/commit")
  if [ "$(git rev-parse HEAD)" != "$commit" ]; then
    mkdir -p "$former"
    cp package-lock.json "$former"
    git update-ref "$former_commit" HEAD
    git reset --quiet --keep "$commit"
  fi
  [ ! -d "$next/node_modules" ] || move_packages . "$former"
  move_packages "$next" .
  rm "$next/commit"
  rm -rf "$next"
}

case "${1-}" in
  '') update ;;
  back) back ;;
  install) [ ! -e "$next/commit" ] || install ;;
  *) end "There is no ./update.sh $1" ;;
esac
