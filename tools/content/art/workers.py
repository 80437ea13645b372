"""Starts the painters: the processes that draw pictures. Nothing in this file changes a pixel."""
import concurrent.futures
import ctypes
import multiprocessing
import os

M_TRIM_THRESHOLD, M_MMAP_MAX = -1, -4   # parameters of mallopt
KEPT_BYTES = 1 << 30


def start_painters(font_settings):
    """Returns a pool with one process for each core. They start with the first job."""
    return concurrent.futures.ProcessPoolExecutor(len(os.sched_getaffinity(0)), multiprocessing.get_context("spawn"),
                                                  _set_up, [font_settings])


def _set_up(font_settings):
    os.environ["FONTCONFIG_FILE"] = font_settings
    # librsvg's own threads would spend more time waiting for each other than on filters.
    os.environ["RAYON_NUM_THREADS"] = "1"
    # Each group and filter allocates a whole picture. Drawing would take twice as long if that memory came from the
    # system every time, so freed memory is kept.
    if mallopt := getattr(ctypes.CDLL(None), "mallopt", None):
        mallopt(M_MMAP_MAX, 0)
        mallopt(M_TRIM_THRESHOLD, KEPT_BYTES)
