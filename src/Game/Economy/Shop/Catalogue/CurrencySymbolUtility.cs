using System.Globalization;

namespace Tallbrook.Economy;

public static class CurrencySymbolUtility
{
    /// <summary>The symbol, or the code of a currency without one, and a space.</summary>
    public static string GetSymbol(string isoCode) => isoCode switch
    {
        "USD" or "MXN" => "$",
        "EUR" => "€",
        "JPY" or "CNY" => "¥",
        "GBP" => "£",
        "AUD" => "A$",
        "CAD" => "C$",
        "HKD" => "HK$",
        "SGD" => "S$",
        "NZD" => "NZ$",
        "TWD" => "NT$",
        "SEK" or "NOK" or "DKK" => "kr",
        "ZAR" => "R",
        "BRL" => "R$",
        "PLN" => "zł",
        "IDR" => "Rp",
        "CZK" => "Kč",
        _ => isoCode,
    } + " ";

    /// <summary>Whole prices have no decimals, others two. Without a currency it is the price in dollars.</summary>
    public static string GetLocalizedPrice(string? isoCode, decimal price, decimal usdPrice)
    {
        if (string.IsNullOrEmpty(isoCode))
            (isoCode, price) = ("USD", usdPrice);

        price = decimal.Round(price, 2, MidpointRounding.AwayFromZero);
        return GetSymbol(isoCode) + price.ToString(decimal.IsInteger(price) ? "0" : "0.00", CultureInfo.CurrentCulture);
    }
}
