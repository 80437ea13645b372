"""Takes the weights of a small trained model from a package. With them the game finds out where Japanese phrases
end."""
import json

PACKAGE = "budoux"


def phrase_files(packages):
    code = (packages.folder(PACKAGE) / "dist/data/models/ja.js").read_text(encoding="utf-8")
    start = code.index("{", code.index("exports.model = {"))
    weights, _ = json.JSONDecoder().raw_decode(code, start)
    return {"texts/japanese-phrases.json": json.dumps(weights, ensure_ascii=False).encode()}
