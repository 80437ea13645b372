"""All countries: their names as terms, since players' records name a country in English, and their money."""
import json

import icu

from .languages.language import read_languages, terms_files


def _name(code, locale):
    return icu.Locale("und", code).getDisplayCountry(icu.Locale(locale))


def _currency(code):
    return icu.NumberFormat.createCurrencyInstance(icu.Locale("und", code)).getCurrency()


def country_files(source):
    codes = icu.Locale.getISOCountries()
    table = [{"code": code, "name": _name(code, "en"), "currency": _currency(code)} for code in codes]
    terms = terms_files("countries", {language.code: {_name(code, "en"): _name(code, language.locale) for code in codes}
                                      for language in read_languages(source)})
    return {"settings/countries.json": json.dumps(table).encode(), **terms}
