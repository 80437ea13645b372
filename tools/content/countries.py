"""The names of all countries as terms. Players' records, as the store does, name a country in English."""
import icu

from .languages.language import read_languages, terms_files


def _name(code, locale):
    return icu.Locale("und", code).getDisplayCountry(icu.Locale(locale))


def country_files(source):
    codes = icu.Locale.getISOCountries()
    return terms_files("countries", {language.code: {_name(code, "en"): _name(code, language.locale) for code in codes}
                                     for language in read_languages(source)})
