#!/bin/sh
# Installs the newest version beside the running one, so that people notice nothing, and then puts it in its place.
# The next start of the server uses it.
set -eu
cd "$(dirname "$0")"

next=.next-version
rm -rf "$next"
git worktree prune
git fetch --quiet
git worktree add --quiet --detach "$next" '@{upstream}'
(cd "$next" && npm ci --no-audit --no-fund)

# From here on, everything takes less than a second.
git merge --ff-only --quiet '@{upstream}'
for packages in node_modules */node_modules; do mv "$packages" "$next/$packages.former"; done
for packages in "$next"/node_modules "$next"/*/node_modules; do mv "$packages" "${packages#"$next"/}"; done

git worktree remove --force "$next"
echo 'The new version is installed. Now restart the server.'
