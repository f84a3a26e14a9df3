using System.Buffers;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Social;

public sealed class WordList : DataAsset
{
    [Designer]
    public List<string> Words { get; set; } = [];

    /// <summary>Whatever lies inside one of these doesn't count.</summary>
    [Designer]
    public List<string> Harmless { get; set; } = [];
}

/// <summary>Knows the words that no name may contain. The first use loads them and belongs on the main thread.</summary>
public static class ProfanityChecker
{
    /// <summary>All in lower case.</summary>
    [PublicAPI]
    public static IReadOnlyList<string> ProfanityWords => List.Words;

    private static WordList List => field ??= EngineHost.Current.Assets.Get<WordList>("social/offensive_words");

    private static SearchValues<string> Search => field ??= SearchValues.Create([.. List.Words], StringComparison.Ordinal);

    /// <summary>Whether a word stands anywhere in the text, letter by letter, and not just as a part of a harmless one.</summary>
    public static bool IsMatch(string? userName) => userName.AsSpan().ContainsAny(Search)
        && List.Harmless.Aggregate(userName!, static (text, word) => text.Replace(word, " ", StringComparison.OrdinalIgnoreCase)).AsSpan().ContainsAny(Search);
}
