import hashlib
import json
import shutil
import subprocess
import zipfile

from content.command import TOP
from workshop import Workshop, box, svg

DRAWING = svg(box(0, 0, 20, 20, name="door"))
BEEP = {"name": "ui/beep", "length": .25, "loudness": -20, "vary": 4, "layers": [{"sox": "synth 0.2 sine 700"}]}


class Building(Workshop):
    def test_only_what_changed_is_made_and_what_is_gone_is_removed(self):
        self.built({"art/a/one.svg": DRAWING, "art/b/two.svg": svg(box(0, 0, 5, 5))})
        self.assertEqual(self.build(), "")
        self.write({"art/a/one.svg": svg(box(0, 0, 7, 7))})
        self.assertRegex(self.build(), r": sprites 1, pages 1$")
        shutil.rmtree(self.top / "content/art/b")
        self.build()
        (self.top / "build/content/atlases/a-0.qoi.zst").unlink()
        self.build()
        self.assertEqual(sorted(file.name for file in self.top.glob("build/content/atlases/*")), ["a-0.qoi.zst", "a.json", "names.txt"])

    def test_a_level_that_is_drawn_anew_is_made_anew(self):
        for file, made, before, after in (("tiles/tray-levels.md", "DM_Level/Level1.json", "### 1, 3 kinds", "### 1, 2 kinds"),
                                          ("tilematch/levels.txt", "collections/tilematch/levels.json", "4 kinds", "5 kinds")):
            with self.subTest(file):
                page = (TOP / "content" / file).read_text(encoding="utf-8")
                kinds = f"{file.partition('/')[0]}/kinds.txt"
                self.built({file: page, kinds: (TOP / "content" / kinds).read_text(encoding="utf-8")})
                first = (self.top / "build/content" / made).read_bytes()
                self.built({file: page.replace(before, after, 1)})
                self.assertNotEqual((self.top / "build/content" / made).read_bytes(), first)

    def test_the_server_has_the_prizes_of_the_game_unless_an_author_writes_others(self):
        table, served = "collections/daily/PlayTimeSteps.json", "server/tandrel/tilvessa/android/a/AllEventRewardFile.json"
        steps = {"m_timeRewardData": [{"timeInMinutes": 5, "showInMinutes": 5, "itemAmountPair": [{"itemType": "Coin", "amount": 7}]}]}

        def prizes():
            sheets = json.loads((self.top / "build" / served).read_text())
            return [(sheet["SheetName"], row["rewardAmount"]) for sheet in sheets for entry in sheet["Data"] for row in entry["list"]]

        self.built({table: steps})
        self.assertEqual(prizes(), [("Playtime", 7)])
        own = {"SheetName": "Playtime", "Data": [{"list": [{"rewardType": "Coin", "rewardAmount": 9}]}]}
        self.built({served: json.dumps([own])})
        self.assertEqual(prizes(), [("Playtime", 9)])
        (self.top / "content" / served).unlink()
        del steps["m_timeRewardData"][0]["showInMinutes"]
        self.write({table: steps})
        self.assertRegex(self.build(status=1), f"{table}: .* 'showInMinutes'")

    def test_checkouts_that_build_at_once_share_the_work(self):
        self.write({f"art/a/{n}.svg": svg(box(0, 0, n, n)) for n in range(1, 13)})
        runs = [subprocess.Popen([TOP / "tools/build-content", *self.arguments(name)], stderr=subprocess.DEVNULL)
                for name in ("one", "two")]
        self.assertEqual([run.wait() for run in runs], [0, 0])
        self.assertEqual(*((self.top / name / "content/atlases/a-0.qoi.zst").read_bytes() for name in ("one", "two")))
        self.assertEqual(self.build("three"), "")

    def test_faults_name_file_line_and_field(self):
        cases = [
            ("art/art.json", '{ "a/*": {\n "bordrs": 1 } }', ':2: a/*.bordrs: no such field; did you mean "borders"?'),
            ("art/art.json", '{ "a/*": {\n\n "pivot": [1] } }', ":3: a/*.pivot: must be two numbers"),
            ("art/art.json", '{\n "b/*": {} }', ":2: b/*: no drawing has this name"),
            ("art/art.json", '{\n "a/*": }', ":2: Expecting value"),
            ("art/art.json", '{ "*": { "parts": {\n "dor": {} } } }', ':2: *.parts.dor: the drawing has nothing named'),
            ("art/a/torn.svg", "<svg>\n<g>\n</svg>", ":3: mismatched tag"),
            ("art/art.json", '{ "a/*": {\n "scale": 200 } }', ":2: a/*.scale: must be a number above 0, and at most 8"),
            ("art/a/photo.png", "", ": this file isn't used; draw pictures as SVG files"),
            ("art/a/sign.svg", svg('<text y="9" font-family="Arial">A</text>'), ': content/fonts.json has no font "Arial"'),
            ("sound/music/tune.abc", "X:1\n%%rom 0.5\nK:C\nC|\n", ':2: unknown line "%%rom"; did you mean "room"?'),
            ("art/icon/more.txt", "# more\nteapot rimm", ':2: teapot: no such option "rimm"'),
            ("sound/more.json", {"sounds": [{**BEEP, "layers": [{"on": "lute", "play": "c"}]}]},
             ':1: ui/beep.on: no instrument "lute"'),
            ("sound/more.json", {"sounds": [{**BEEP, "layers": [{"sox": "wobble"}]}]}, ":1: ui/beep: sox:"),
            ("bundles/b/bundle.json", {"name": "b", "version": 1, "publish": ["../up"]}, ":1: publish: must be"),
        ]
        for file, content, said in cases:
            with self.subTest(said):
                shutil.rmtree(self.top / "content", ignore_errors=True)
                self.write({"art/a/one.svg": DRAWING, file: content})
                self.assertIn(f"content/{file}{said}", self.build(status=1))
                self.assertFalse((self.top / "build/content").exists())

    def test_sounds_have_the_length_that_the_index_gives(self):
        self.built({"sound/effects.json": {"sounds": [BEEP]},
                    "sound/music/tune.abc": "X:1\nM:4/4\nL:1/4\nQ:1/4=120\nK:C\nCEAG|\n"})
        sounds = self.top / "build/content/sounds"
        index = json.loads((sounds / "index.json").read_text())
        self.assertEqual(index, {"music/tune": {"length": 2, "loop": True, "vary": 0, "loudness": -18},
                                 "ui/beep": {"length": .25, "loop": False, "vary": 4, "loudness": -20}})
        for name, entry in index.items():
            seconds = float(subprocess.check_output(["soxi", "-D", sounds / f"{name}.ogg"]))
            self.assertAlmostEqual(seconds, entry["length"], 3)

    def test_a_bundle_is_whole_published_and_always_the_same(self):
        self.built({"bundles/fair/bundle.json": {"name": "fair", "version": 2, "publish": ["phone/v1", "tablet"]},
                    "bundles/fair/art/fair/tent.svg": DRAWING, "bundles/fair/templates/Fair.json": {},
                    "bundles/fair/sound/effects.json": {"sounds": [BEEP]},
                    "server/levels/1.json": "[]", "server/news.svg": DRAWING})
        server = self.top / "build/server"
        data = (server / "phone/v1/fair").read_bytes()
        self.assertEqual((server / "tablet/fair.sum").read_text(), f"{len(data)} {hashlib.sha256(data).hexdigest()}\n")
        with zipfile.ZipFile(server / "tablet/fair") as archive:
            self.assertEqual(archive.namelist(), [
                "atlases/bundle-fair-fair-0.qoi.zst", "atlases/bundle-fair-fair.json", "bundle.json",
                "sounds/bundle-fair.json", "sounds/ui/beep.ogg", "templates/Fair.json"])
        self.assertEqual((server / "levels/1.json").read_text(), "[]")
        self.assertEqual((server / "news.png").read_bytes()[1:4], b"PNG")
        self.assertFalse((self.top / "build/content/atlases").exists())

        shutil.rmtree(self.top / "cache")
        self.build("again")
        self.assertEqual((self.top / "again/server/tablet/fair").read_bytes(), data)
