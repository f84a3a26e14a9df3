using System.Globalization;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps dates of things that have happened, in local time and the invariant culture.</summary>
public static class PastDate
{
    /// <summary>
    /// The stored text. A date that lies ahead was noted while the clock was wrong, and what waits for it to pass would wait until
    /// then: it becomes now.
    /// </summary>
    public static string? Read(string key)
    {
        // Some saves hold two, the true one last.
        string? text = Config.Get<string>(key);
        text = text?[(text.LastIndexOf('|') + 1)..];
        DateTime now = EngineHost.Current.Clock.LocalNow;
        if (DateTime.TryParse(text, CultureInfo.InvariantCulture, out DateTime date) && date > now)
            Config.Set(key, text = now.ToString(CultureInfo.InvariantCulture));
        return text;
    }

    /// <summary>Null without a date.</summary>
    public static DateTime? Get(string key) => DateTime.TryParse(Read(key), CultureInfo.InvariantCulture, out DateTime date) ? date : null;

    public static void SetNow(string key) => Config.Set(key, EngineHost.Current.Clock.LocalNow.ToString(CultureInfo.InvariantCulture));
}
