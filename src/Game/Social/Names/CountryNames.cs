/*
 * Turns a two-letter country code into a short English name through one fixed table, which the
 * static initialiser fills once and nothing here changes later. GetName is the way in: it looks
 * the code up without regard to case and falls back to the code itself, so a caller has something
 * to show even for a code that the table lacks. Null comes back as null without a lookup.
 */
using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;

namespace Tallbrook.Social;

/// <summary>
/// "FR" and "fr" both give "France", while "xx" gives "xx", since the fallback returns the caller's
/// own string with its case kept. An empty string takes the same path and comes back empty. Nothing
/// is trimmed, so "FR" with a space before it counts as unknown. The result alone therefore doesn't
/// tell whether the code was found. The promise of a non-null result for a non-null code rests on
/// that fallback and would break if an unknown code gave null.
/// </summary>
public static class CountryNames
{
    /// <summary>
    /// Names are not unique: CG and CD both read "Congo", KP and KR "Korea", VG and VI "Virgin
    /// Islands", US and UM "United States". So the table can't be turned round, and whoever must
    /// tell countries apart has to keep the code. The ordinal comparer ignores case without regard
    /// to the device's language, so "id" finds "ID" under Turkish settings too. Entries are set
    /// through the indexer: a code listed twice would not throw, the later name would just replace
    /// the earlier. The 256 is a starting capacity, not a limit.
    /// </summary>
    private static readonly Dictionary<string, string> s_countryNames = new(256, StringComparer.OrdinalIgnoreCase)
    {
        ["AF"] = "Afghanistan", ["AX"] = "Aland Islands", ["AL"] = "Albania", ["DZ"] = "Algeria", ["AS"] = "American Samoa",
        ["AD"] = "Andorra", ["AO"] = "Angola", ["AI"] = "Anguilla", ["AQ"] = "Antarctica", ["AG"] = "Antigua and Barbuda",
        ["AR"] = "Argentina", ["AM"] = "Armenia", ["AW"] = "Aruba", ["AU"] = "Australia", ["AT"] = "Austria", ["AZ"] = "Azerbaijan",
        ["BS"] = "Bahamas", ["BH"] = "Bahrain", ["BD"] = "Bangladesh", ["BB"] = "Barbados", ["BY"] = "Belarus", ["BE"] = "Belgium",
        ["BZ"] = "Belize", ["BJ"] = "Benin", ["BM"] = "Bermuda", ["BT"] = "Bhutan", ["BO"] = "Bolivia", ["BQ"] = "Bonaire",
        ["BA"] = "Bosnia and Herzegovina", ["BW"] = "Botswana", ["BV"] = "Bouvet Island", ["BR"] = "Brazil", ["BG"] = "Bulgaria",
        ["BF"] = "Burkina Faso", ["BI"] = "Burundi", ["KH"] = "Cambodia", ["CM"] = "Cameroon", ["CA"] = "Canada", ["CV"] = "Cape Verde",
        ["KY"] = "Cayman Islands", ["TD"] = "Chad", ["CL"] = "Chile", ["CN"] = "China", ["CO"] = "Colombia", ["KM"] = "Comoros",
        ["CG"] = "Congo", ["CD"] = "Congo", ["CK"] = "Cook Islands", ["CR"] = "Costa Rica", ["CI"] = "Cote d'Ivoire", ["HR"] = "Croatia",
        ["CU"] = "Cuba", ["CY"] = "Cyprus", ["CZ"] = "Czech Republic", ["DK"] = "Denmark", ["DJ"] = "Djibouti", ["DM"] = "Dominica",
        ["DO"] = "Dominican Republic", ["EC"] = "Ecuador", ["EG"] = "Egypt", ["SV"] = "El Salvador", ["GQ"] = "Equatorial Guinea",
        ["ER"] = "Eritrea", ["EE"] = "Estonia", ["ET"] = "Ethiopia", ["FO"] = "Faroe Islands", ["FJ"] = "Fiji", ["FI"] = "Finland",
        ["FR"] = "France", ["GF"] = "French Guiana", ["PF"] = "French Polynesia", ["GA"] = "Gabon", ["GM"] = "Gambia", ["GE"] = "Georgia",
        ["DE"] = "Germany", ["GH"] = "Ghana", ["GI"] = "Gibraltar", ["GR"] = "Greece", ["GL"] = "Greenland", ["GD"] = "Grenada",
        ["GP"] = "Guadeloupe", ["GU"] = "Guam", ["GT"] = "Guatemala", ["GG"] = "Guernsey", ["GN"] = "Guinea", ["GW"] = "Guinea-Bissau",
        ["GY"] = "Guyana", ["HT"] = "Haiti", ["VA"] = "Holy See", ["HN"] = "Honduras", ["HK"] = "Hong Kong", ["HU"] = "Hungary",
        ["IS"] = "Iceland", ["IN"] = "India", ["ID"] = "Indonesia", ["IR"] = "Iran", ["IQ"] = "Iraq", ["IE"] = "Ireland",
        ["IM"] = "Isle of Man", ["IL"] = "Israel", ["IT"] = "Italy", ["JM"] = "Jamaica", ["JP"] = "Japan", ["JE"] = "Jersey",
        ["JO"] = "Jordan", ["KZ"] = "Kazakhstan", ["KE"] = "Kenya", ["KI"] = "Kiribati", ["KP"] = "Korea", ["KR"] = "Korea",
        ["KW"] = "Kuwait", ["KG"] = "Kyrgyzstan", ["LV"] = "Latvia", ["LB"] = "Lebanon", ["LS"] = "Lesotho", ["LR"] = "Liberia",
        ["LY"] = "Libya", ["LI"] = "Liechtenstein", ["LT"] = "Lithuania", ["LU"] = "Luxembourg", ["MO"] = "Macao", ["MK"] = "Macedonia",
        ["MG"] = "Madagascar", ["MW"] = "Malawi", ["MY"] = "Malaysia", ["MV"] = "Maldives", ["ML"] = "Mali", ["MT"] = "Malta",
        ["MH"] = "Marshall Islands", ["MQ"] = "Martinique", ["MR"] = "Mauritania", ["MU"] = "Mauritius", ["YT"] = "Mayotte",
        ["MX"] = "Mexico", ["FM"] = "Micronesia", ["MD"] = "Moldova", ["MC"] = "Monaco", ["MN"] = "Mongolia", ["ME"] = "Montenegro",
        ["MS"] = "Montserrat", ["MA"] = "Morocco", ["MZ"] = "Mozambique", ["MM"] = "Myanmar", ["NA"] = "Namibia", ["NR"] = "Nauru",
        ["NP"] = "Nepal", ["NL"] = "Netherlands", ["NC"] = "New Caledonia", ["NZ"] = "New Zealand", ["NI"] = "Nicaragua", ["NE"] = "Niger",
        ["NG"] = "Nigeria", ["NU"] = "Niue", ["NF"] = "Norfolk Island", ["NO"] = "Norway", ["OM"] = "Oman", ["PK"] = "Pakistan",
        ["PW"] = "Palau", ["PS"] = "Palestine", ["PA"] = "Panama", ["PG"] = "Papua New Guinea", ["PY"] = "Paraguay", ["PE"] = "Peru",
        ["PH"] = "Philippines", ["PN"] = "Pitcairn", ["PL"] = "Poland", ["PT"] = "Portugal", ["PR"] = "Puerto Rico", ["QA"] = "Qatar",
        ["RE"] = "Reunion", ["RO"] = "Romania", ["RU"] = "Russia", ["RW"] = "Rwanda", ["WS"] = "Samoa", ["SM"] = "San Marino",
        ["SA"] = "Saudi Arabia", ["SN"] = "Senegal", ["RS"] = "Serbia", ["SC"] = "Seychelles", ["SL"] = "Sierra Leone",
        ["SG"] = "Singapore", ["SK"] = "Slovakia", ["SI"] = "Slovenia", ["SB"] = "Solomon Islands", ["SO"] = "Somalia",
        ["ZA"] = "South Africa", ["SS"] = "South Sudan", ["ES"] = "Spain", ["LK"] = "Sri Lanka", ["SD"] = "Sudan", ["SR"] = "Suriname",
        ["SZ"] = "Swaziland", ["SE"] = "Sweden", ["CH"] = "Switzerland", ["SY"] = "Syria", ["TW"] = "Taiwan", ["TJ"] = "Tajikistan",
        ["TZ"] = "Tanzania", ["TH"] = "Thailand", ["TL"] = "Timor-Leste", ["TG"] = "Togo", ["TK"] = "Tokelau", ["TO"] = "Tonga",
        ["TT"] = "Trinidad and Tobago", ["TN"] = "Tunisia", ["TR"] = "Turkey", ["TM"] = "Turkmenistan", ["TV"] = "Tuvalu",
        ["UG"] = "Uganda", ["UA"] = "Ukraine", ["AE"] = "United Arab Emirates", ["GB"] = "United Kingdom", ["US"] = "United States",
        ["UM"] = "United States", ["UY"] = "Uruguay", ["UZ"] = "Uzbekistan", ["VU"] = "Vanuatu", ["VE"] = "Venezuela", ["VN"] = "Viet Nam",
        ["VG"] = "Virgin Islands", ["VI"] = "Virgin Islands", ["WF"] = "Wallis and Futuna", ["EH"] = "Western Sahara", ["YE"] = "Yemen",
        ["ZM"] = "Zambia", ["ZW"] = "Zimbabwe",
    };

    /// <summary>The short English name for a two-letter code; an unknown code comes back as it is.</summary>
    [PublicAPI]
    [return: NotNullIfNotNull(nameof(code))]
    public static string? GetName(string? code) => code is null ? null : s_countryNames.GetValueOrDefault(code, code);
}
