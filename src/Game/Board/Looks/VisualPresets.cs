/*
 * Holds looks by difficulty as assets that several visuals can refer to. A visual calls
 * TryGetPreset, which searches the list and reports whether it found an entry, leaving the caller
 * to decide what a miss means.
 */
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Looks;

/// <summary>A look for each difficulty that many elements share.</summary>
public abstract class VisualPreset<T> : DataAsset
    where T : struct
{
    [Designer]
    public LevelDifficultyColorPresetData<T>[] ColorData { get; set; } = [];

    /// <summary>A difficulty that is missing is logged.</summary>
    public bool TryGetPreset(LevelDifficulty difficulty, out T result)
    {
        // The first match wins, so a second entry for the same difficulty has no effect.
        LevelDifficultyColorPresetData<T>? found = Array.Find(ColorData, data => data.Difficulty == difficulty);
        result = found?.Color ?? default;
        if (found is null)
            Log.Error($"No preset found for difficulty {difficulty}  in {Name}");
        return found is not null;
    }
}

/// <summary>
/// Being a class, it lets the search return null for a missing entry, which differs from an entry
/// holding a default colour.
/// </summary>
[Designer]
public sealed class LevelDifficultyColorPresetData<T>
    where T : struct
{
    public LevelDifficulty Difficulty { get; set; }

    public T Color { get; set; }
}

[Designer]
public record struct ColorPair(Color ColorOne, Color ColorTwo);

public sealed class SimpleColorPreset : VisualPreset<Color>;

public sealed class GradientColorPreset : VisualPreset<ColorPair>;
