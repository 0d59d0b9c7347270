cd /work/ci; export CCACHE_DISABLE=1
s=$(date +%s); t(){ echo "$1 $(( $(date +%s)-s ))"; }
cmake -S . -B build -G Ninja -DSANITIZE=OFF >/dev/null; cmake --build build > /tmp/ci.b1 2>&1; t build
ctest --test-dir build --repeat until-pass:2 --output-on-failure -j8 --timeout 300 > /tmp/ci.t1 2>&1; t test
cmake -S . -B build-sanitize -G Ninja -DSANITIZE=ON >/dev/null; cmake --build build-sanitize > /tmp/ci.b2 2>&1; t sbuild
ctest --test-dir build-sanitize --repeat until-pass:2 --output-on-failure -j8 --timeout 300 > /tmp/ci.t2 2>&1; t stest
