using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Social;

public sealed class WordList : DataAsset
{
    [Designer]
    public List<string> Words { get; set; } = [];
}

public static class ProfanityChecker
{
    /// <summary>All in lower case. The first use loads them and belongs on the main thread.</summary>
    public static IReadOnlyList<string> ProfanityWords => field ??= EngineHost.Current.Assets.Get<WordList>("social/offensive_words").Words;

    /// <summary>Whether a word stands anywhere in the text, letter by letter.</summary>
    public static bool IsMatch(string? userName) => userName is not null && ProfanityWords.Any(userName.Contains);
}
