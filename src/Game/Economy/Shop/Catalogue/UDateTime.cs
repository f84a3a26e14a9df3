using System.Globalization;
using System.Text.Json.Serialization;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>A date that can be stored as a text of the invariant culture.</summary>
public sealed class UDateTime
{
    public DateTime DateTime { get; set; }

    /// <summary>Lets data files give the date as a text.</summary>
    [Designer]
    [JsonIgnore]
    public string Text
    {
        get => ToString();
        set => Read(value);
    }

    public static implicit operator DateTime(UDateTime date) => date.DateTime;

    public static implicit operator UDateTime(DateTime date) => new() { DateTime = date };

    /// <summary>Takes the date from its text. A text that is none is logged and changes nothing.</summary>
    public void Read(string text)
    {
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime date))
            DateTime = date;
        else
            Log.Exception(new FormatException($"Failed to parse UDateTime: {text}"));
    }

    public override string ToString() => DateTime.ToString(CultureInfo.InvariantCulture);
}
