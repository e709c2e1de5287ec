"""Runs all tests, several at a time: most of them wait for Blender, which seldom uses all processors."""
import os
import subprocess
import sys
import unittest
from concurrent.futures import ThreadPoolExecutor

from workshop import job


def names(suite):
    for each in suite:
        yield from names(each) if isinstance(each, unittest.TestSuite) else [each.id()]


def run(name):
    return subprocess.run([sys.executable, "-P", "-m", "unittest", "-v", name], capture_output=True, text=True)


def main():
    tests = unittest.defaultTestLoader.discover(job.ART / "tests", top_level_dir=job.ART)
    if errors := unittest.defaultTestLoader.errors:  # some tests can't be imported
        sys.exit("\n".join(errors))
    with ThreadPoolExecutor(max(os.cpu_count() // 2, 1)) as pool:
        results = list(pool.map(run, names(tests)))
    for result in results:
        if result.returncode or "skipped" in result.stderr:
            print(result.stdout + result.stderr)
    failed = sum(result.returncode != 0 for result in results)
    print(f"{len(results) - failed} passed, {failed} failed")
    return int(failed > 0)


if __name__ == "__main__":
    sys.exit(main())
