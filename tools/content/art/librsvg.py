"""Draws SVGs with librsvg and cairo, which are called in this process. A separate program would spend most of its time
on compressing a PNG."""
import ctypes
import functools
from ctypes import POINTER, byref, c_char_p, c_double, c_int, c_size_t, c_uint32, c_void_p

from PIL import Image

from ..faults import Fault

LIBRARY = "librsvg-2.so.2"   # loads cairo and GObject too
ARGB32 = 0


class _Error(ctypes.Structure):
    _fields_ = [("domain", c_uint32), ("code", c_int), ("message", c_char_p)]


_ERROR_OUT = POINTER(POINTER(_Error))
_Viewport = c_double * 4
_FUNCTIONS = {
    "rsvg_handle_new_from_data": (c_void_p, c_char_p, c_size_t, _ERROR_OUT),
    "rsvg_handle_set_dpi": (None, c_void_p, c_double),
    "rsvg_handle_render_document": (c_int, c_void_p, c_void_p, POINTER(_Viewport), _ERROR_OUT),
    "g_object_unref": (None, c_void_p),
    "cairo_image_surface_create_for_data": (c_void_p, c_void_p, c_int, c_int, c_int, c_int),
    "cairo_surface_destroy": (None, c_void_p),
    "cairo_create": (c_void_p, c_void_p),
    "cairo_destroy": (None, c_void_p),
}


@functools.cache
def _library():
    try:
        library = ctypes.CDLL(LIBRARY)
    except OSError:
        raise Fault("librsvg is not installed; ./play and ./test install it") from None
    for name, (result, *arguments) in _FUNCTIONS.items():
        function = getattr(library, name)
        function.restype, function.argtypes = result, arguments
    return library


def paint(text, width, height):
    """Draws an SVG over a whole picture of this size. The result has premultiplied alpha."""
    library, data, error = _library(), text.encode(), POINTER(_Error)()
    handle = library.rsvg_handle_new_from_data(data, len(data), byref(error))
    if handle:
        library.rsvg_handle_set_dpi(handle, 96)
        pixels = ctypes.create_string_buffer(width * height * 4)
        surface = library.cairo_image_surface_create_for_data(pixels, ARGB32, width, height, width * 4)
        context = library.cairo_create(surface)
        library.rsvg_handle_render_document(handle, context, _Viewport(0, 0, width, height), byref(error))
        library.cairo_destroy(context)
        library.cairo_surface_destroy(surface)
        library.g_object_unref(handle)
    if error:
        raise Fault(error.contents.message.decode(errors="replace").strip())
    return Image.frombytes("RGBa", (width, height), pixels, "raw", "BGRa")
