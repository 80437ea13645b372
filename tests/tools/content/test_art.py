import itertools
import random
import unittest

import numpy
from PIL import Image

from content.art import opacity, qoi
from content.art.icons import icon_drawing, with_icons
from content.art.packing import PAGE_SIDE, pack
from content.art.raster import render
from workshop import BLUE, RED, Workshop, box, svg


class Pages(unittest.TestCase):
    def test_each_kind_of_step_has_the_bytes_of_the_format(self):
        pixels = [[0, 0, 0, 255]] * 63 + [[255, 0, 1, 255], [9, 10, 12, 255], [200, 10, 12, 255], [200, 10, 12, 7]]
        data = qoi.encode(numpy.array([pixels], numpy.uint8))
        self.assertEqual(data, b"qoif" + bytes.fromhex("00000043 00000001 0400  fdc0 5b aa89 fec80a0c ffc80a0c07"
                                                       "0000000000000001"))

    def test_any_picture_reads_back(self):
        chance = numpy.random.default_rng(1)
        steps = chance.choice([0, 0, 0, 1, -2, 7, -9, 31, -33, 128], (3000, 4))
        picture = steps.cumsum(0).astype(numpy.uint8).repeat(chance.choice([1, 1, 2, 62, 125], 3000), 0)[None]
        numpy.testing.assert_array_equal(qoi.decode(qoi.encode(picture)), picture)

    def test_rectangles_never_overlap_and_backdrops_stand_alone(self):
        chance = random.Random(1)
        sizes = {f"s{n}": (chance.randint(8, 400), chance.randint(8, 400)) for n in range(200)}
        pages = pack({**sizes, "backdrop": (2596, 1084)})
        self.assertEqual(list(pages.pop().places), ["backdrop"])
        self.assertEqual({name: place[2:] for page in pages for name, place in page.places.items()}, sizes)
        self.assertLessEqual(len(pages), 3)
        for page in pages:
            self.assertLessEqual(max(page.size()), PAGE_SIDE)
            for a, b in itertools.combinations(page.places.values(), 2):
                self.assertTrue(any(a[n] + a[n + 2] <= b[n] or b[n] + b[n + 2] <= a[n] for n in (0, 1)), (a, b))

    def test_what_fits_on_little_more_than_a_page_is_not_torn_apart(self):
        for rows, pages in ((4, 1), (5, 1), (6, 2)):
            sizes = {f"{row}-{column}": (512, 500) for row in range(rows) for column in range(4)}
            self.assertEqual(len(pack(sizes)), pages, rows)


class Sprites(Workshop):
    def test_later_and_deeper_rules_win(self):
        atlas = self.built({"art/ui/Frame.svg": svg(box(0, 0, 40, 20)),
                            "art/art.json": '// all\n{ "ui/*": { "pixelsPerUnit": 128, "borders": 1, "scale": 3 } }',
                            "art/ui/art.json": {"*": {"scale": 4}, "x | Frame": {
                                "scale": 2, "borders": [1, 2, 3, 4], "pivot": [10, "25%"]}}})
        self.assertEqual(atlas.sprites["ui/frame"], {
            "page": "atlases/ui-0.qoi.zst", "rect": [2, 2, 80, 40], "size": [40, 20], "pixelsPerUnit": 128,
            "pivot": [.25, .75], "borders": [1, 2, 3, 4], "cells": "#"})

    def test_filtering_meets_the_sprites_own_colour_beyond_every_edge(self):
        page = numpy.array(self.built({"art/ui/half.svg": svg(box(0, 0, 20, 20))}).page("atlases/ui-0.qoi.zst"))
        self.assertEqual(tuple(page[0, 0]), RED)
        first_invisible = next(pixel for pixel in page[10] if pixel[3] == 0)
        self.assertEqual(tuple(first_invisible), (255, 0, 0, 0))

    def test_parts_add_up_to_the_whole(self):
        body = (box(0, 0, 40, 20, "#00FF00") + '<g id="gate" transform="translate(20 4)">' + box(0, 0, 12, 12)
                + box(4, 4, 4, 4, "#0000FF", "knob") + '</g><use id="copy" href="#knob"/>')
        atlas = self.built({"art/a/house.svg": svg(body), "art/a/art.json": {
            "house": {"pivot": [0, 20], "parts": {"gate": {"pivot": [20, 10]}, "knob | copy": {}}}}})
        self.assertEqual(atlas.sprites["a/house/gate"]["place"], [20, 10])
        self.assertEqual(atlas.picture("a/house/gate").getpixel((8, 8))[2], 0, "the knob is a part of its own")
        whole = Image.new("RGBA", (40, 20))
        for name in sorted(atlas.sprites.keys() - {"a/house"}, key=lambda name: atlas.sprites[name]["order"]):
            (x, y), (width, height), pivot = (atlas.sprites[name][field] for field in ("place", "size", "pivot"))
            corner = round(x - pivot[0] * width), round(20 - y - (1 - pivot[1]) * height)
            whole.alpha_composite(atlas.picture(name), corner)
        difference = numpy.array(whole, int) - numpy.array(atlas.picture("a/house"), int)
        self.assertLess(abs(difference).max(), 30)

    def test_a_part_keeps_all_that_it_refers_to_and_the_whole_can_be_left_out(self):
        body = ('<linearGradient id="blue"><stop stop-color="#00F"/></linearGradient>'
                '<linearGradient id="door" href="#blue"/><clipPath id="left"><use href="#step"/></clipPath>'
                + box(0, 0, 20, 20, name="step") + f'<g id="door" clip-path="url(#left)">{box(0, 0, 40, 20, "url(#door)")}</g>')
        atlas = self.built({"art/a/house.svg": svg(body),
                            "art/a/art.json": {"house": {"whole": False, "parts": {"door": {}}}}})
        self.assertEqual(atlas.sprites.keys(), {"a/house/door", "a/house/rest"})
        self.assertEqual(atlas.sprites["a/house/door"]["size"], [22, 20])
        self.assertEqual(atlas.picture("a/house/door").getpixel((8, 8)), BLUE)

        atlas = self.built({"art/a/art.json": {"house": {"whole": False, "parts": {"door": False}, "variants": {"-far": {"scale": 0.5}}}}})
        self.assertEqual(atlas.sprites.keys(), {"a/house-far", "a/house/rest"})

        atlas = self.built({"art/a/art.json": {"house": {"whole": 0.5, "parts": {"door": {}}}}})
        self.assertEqual([atlas.sprites[name]["rect"][2:] for name in ("a/house", "a/house/door")], [[20, 10], [22, 20]])
        self.assertEqual(atlas.sprites["a/house"]["size"], [40, 20])

    def test_a_part_of_a_large_drawing_lies_to_the_pixel_and_is_drawn_again_only_for_its_own_change(self):
        def room(lamp):
            return svg(box(101, 203, 1000, 500, name="wall") + box(7, 9, 30, 30, lamp, "lamp"), 2000, 1000)
        atlas = self.built({"art/a/room.svg": room("#FF0000"), "art/a/art.json": {
            "room": {"whole": False, "pivot": [0, 0], "parts": {"*": {"pivot": ["0%", "0%"], "atlas": "{name}"}}}}})
        self.assertEqual([atlas.sprites["a/room/wall"][field] for field in ("place", "size")], [[99, -201], [1004, 504]])
        self.assertEqual(atlas.picture("a/room/wall").getchannel("A").getbbox(), (2, 2, 1002, 502))
        self.write({"art/a/room.svg": room("#0000FF")})
        self.assertRegex(self.build(), r": sprites 1, pages 1$")

    def test_cells_are_clear_or_opaque_only_as_far_as_filtering_reaches(self):
        alpha = numpy.zeros((32, 64), numpy.uint8)
        alpha[:, :33], alpha[31, 0] = 255, 200
        self.assertEqual(opacity.describe(alpha, 4, 2), "#++./+++.")
        self.assertEqual(opacity.describe(alpha, 1, 1), "")

    def test_what_a_family_shares_is_stored_once(self):
        files = {f"art/a/boy-{mood}.svg": svg(box(0, 0, 20, 20, name="body") + box(20, 0, 9, size, name="head"))
                 for mood, size in (("calm", 9), ("happy", 12))}
        parts = {"body": {"atlas": "{family}"}, "head": {}}
        sprites = self.built({**files, "art/a/art.json": {"boy-*": {"atlas": "{name}", "parts": parts}}}).sprites
        calm, happy = (sprites[f"a/boy-{mood}/body"] for mood in ("calm", "happy"))
        self.assertEqual((calm["page"], calm["rect"]), (happy["page"], happy["rect"]))
        self.assertEqual(calm["page"], "atlases/a-boy-0.qoi.zst")
        self.assertNotEqual(sprites["a/boy-calm/head"]["page"], sprites["a/boy-happy/head"]["page"])

    def test_variants_cells_and_pictures_of_skeletons(self):
        atlas = self.built({"art/a/right.svg": svg(box(0, 0, 20, 20)), "skeletons/cat/tail.svg": svg(box(0, 0, 9, 9)),
                            "art/a/art.json": {"ri*": {"variants": {"small-ri*": {"scale": 0.5}}},
                                               "right": {"pivot": [10, 10], "cells": [2, 1], "variants": {
                                "left": {"mirror": True}, "-blue": {"recolor": {"#ff0000": "#0000FF"}},
                                "-glow": {"fill": "#0000FF", "blur": 3, "pad": 10}}}}})
        for name, point, colour in [("a/left", (35, 10), RED), ("a/right-blue", (5, 10), BLUE),
                                    ("a/right-1", (10, 10), RED), ("skeletons/cat/tail", (2, 2), RED)]:
            self.assertEqual(atlas.picture(name).getpixel(point), colour, name)
        self.assertIsNone(atlas.picture("a/right-2").getchannel("A").getbbox())
        self.assertEqual(atlas.sprites["a/left"]["pivot"], [.75, .5])
        self.assertIn("a/small-right", atlas.sprites)
        self.assertEqual(atlas.sprites["a/right-glow"]["size"], [60, 40])
        self.assertGreater(atlas.picture("a/right-glow").getpixel((7, 20))[3], 0)

    def test_icons_get_the_dark_line_and_on_request_the_pale_rim(self):
        (self.top / "block").write_text(box(8, 8, 16, 16))
        plain, rimmed = (render(with_icons(icon_drawing(name, 360), self.top), (360, 360), (0, 0, 360, 360), {})[0]
                         for name in ("block", "block-rim"))
        self.assertEqual(plain.getpixel((180, 180)), RED)
        numpy.testing.assert_allclose(plain.getpixel((97, 180)), (0x4A, 0x14, 0x40, 255), atol=4)
        self.assertEqual(plain.getpixel((89, 180))[3], 0)
        numpy.testing.assert_allclose(rimmed.getpixel((89, 180)), (0xFF, 0xF6, 0xE2, 255), atol=4)
