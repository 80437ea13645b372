"""Lists all countries with their currencies, and makes texts of their names. Players' records name a country in
English, and others read it in their own language."""
import json

import icu

from .languages.language import read_languages, terms_files


def _name(code, locale):
    return icu.Locale("und", code).getDisplayCountry(icu.Locale(locale))


def _shown(code, locale):
    """Returns the name that people use. In German that is "Hongkong", and not "Sonderverwaltungsregion Hongkong"."""
    if code not in ("HK", "MO"):
        return _name(code, locale)
    regions = icu.ResourceBundle(f"icudt{icu.ICU_VERSION.split('.')[0]}l-region", icu.Locale(locale))
    return regions.get("Countries%short").get(code).getString()


def _currency(code):
    return icu.NumberFormat.createCurrencyInstance(icu.Locale("und", code)).getCurrency()


def country_files(source):
    codes = icu.Locale.getISOCountries()
    table = [{"code": code, "name": _name(code, "en"), "currency": _currency(code)} for code in codes]
    terms = terms_files("countries", {language.code: {_name(code, "en"): _shown(code, language.locale) for code in codes}
                                      for language in read_languages(source)})
    return {"settings/countries.json": json.dumps(table).encode(), **terms}
