"""Makes the file that names everything taken from others, with its licence."""
from pathlib import Path

# These packages don't contain the text of their licence, or not in every installation.
MIT = Path(__file__).with_name("mit-licence.txt")
APACHE = Path("/usr/share/common-licenses/Apache-2.0")
UNDER_MIT = {
    "Countries' names: International Components for Unicode": "Copyright (c) 1991-2022 Unicode, Inc.",
    "Icons: Fluent Emoji": "Copyright (c) Microsoft Corporation.",
    "Instruments: Fluid (R3) General MIDI SoundFont": "Copyright 2000-2002, 2008 Frank Wen",
}


def credits_text(fonts, handwritings):
    """`handwritings` maps the name of each handwriting to the file of its licence."""
    sections = {title: f"{owner}\n\n{MIT.read_text()}" for title, owner in UNDER_MIT.items()}
    sections["Line breaks in Japanese: BudouX"] = f"Copyright 2021 Google LLC\n\n{APACHE.read_text()}"
    sections.update({f"Font: {font.title}": font.licence.read_text(encoding="utf-8") for font in fonts})
    sections.update({f"Handwriting: {name}": licence.read_text(encoding="utf-8") for name, licence in handwritings.items()})
    return "\n\n".join(f"{title}\n{'=' * len(title)}\n\n{text.strip()}\n" for title, text in sections.items()).encode()
