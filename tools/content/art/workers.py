"""The processes that paint. Nothing here changes a pixel."""
import concurrent.futures
import ctypes
import multiprocessing
import os

M_TRIM_THRESHOLD, M_MMAP_MAX = -1, -4   # of mallopt
KEPT_BYTES = 1 << 30


def start_painters(font_settings):
    """One for each core; they begin with the first job."""
    return concurrent.futures.ProcessPoolExecutor(len(os.sched_getaffinity(0)), multiprocessing.get_context("spawn"),
                                                  _set_up, [font_settings])


def _set_up(font_settings):
    os.environ["FONTCONFIG_FILE"] = font_settings
    # librsvg's own threads would spend more on waiting for each other than on filters.
    os.environ["RAYON_NUM_THREADS"] = "1"
    # Every group and filter takes a whole fresh picture. Getting each from the system anew doubles the time.
    if mallopt := getattr(ctypes.CDLL(None), "mallopt", None):
        mallopt(M_MMAP_MAX, 0)
        mallopt(M_TRIM_THRESHOLD, KEPT_BYTES)
