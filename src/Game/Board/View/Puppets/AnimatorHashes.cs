/*
 * Hashes the names of animator parameters and states once, when the class is initialised, so that
 * callers pass ready numbers instead of text. The strings are the link to the animators: a field
 * can be renamed freely, but a changed string yields the hash of another name.
 */
using Tallbrook.Engine.Animation;

namespace Tallbrook.Board.View;

/// <summary>The parameters and states that the animators of the board's items share.</summary>
public static class AnimatorHashes
{
    public static readonly int SpawnHash = AnimatorHash.Of("Spawn");
    public static readonly int SpinHash = AnimatorHash.Of("Spin");
    public static readonly int ExplodeSmallHash = AnimatorHash.Of("ExplodeSmall");
    public static readonly int ExplodeLargeHash = AnimatorHash.Of("ExplodeLarge");
    /// <summary>
    /// Holds a hash like its neighbours, although its name lacks their ending.
    /// </summary>
    public static readonly int ExplodeLargeFast = AnimatorHash.Of("ExplodeLargeFast");
    public static readonly int StartTurnHash = AnimatorHash.Of("StartTurn");
    public static readonly int StopTurnHash = AnimatorHash.Of("StopTurn");
    public static readonly int StartActionHash = AnimatorHash.Of("StartAction");
    public static readonly int StopActionHash = AnimatorHash.Of("StopAction");
    public static readonly int RocketTntComboLeftHash = AnimatorHash.Of("RocketTntComboLeft");
    public static readonly int RocketTntComboRightHash = AnimatorHash.Of("RocketTntComboRight");
    public static readonly int IdleHash = AnimatorHash.Of("Idle");
    public static readonly int SquashHash = AnimatorHash.Of("Squash");
    public static readonly int BlendXHash = AnimatorHash.Of("BlendX");
    public static readonly int BlendYHash = AnimatorHash.Of("BlendY");
    /// <summary>
    /// Hashes the bare name "Level", which is distinct from the numbered names in the table below.
    /// </summary>
    public static readonly int LevelHash = AnimatorHash.Of("Level");
    public static readonly int ReceiveDamageHash = AnimatorHash.Of("ReceiveDamage");
    public static readonly int TapHash = AnimatorHash.Of("Tap");

    /// <summary>
    /// Maps 1 to the hash of "Level1" and so on up to "Level8". The second argument of Range is a
    /// count, not an end. A level outside the table makes the lookup throw.
    /// </summary>
    private static readonly Dictionary<int, int> s_levelStateHashes =
        Enumerable.Range(1, 8).ToDictionary(static level => level, static level => AnimatorHash.Of($"Level{level}"));

    /// <exception cref="KeyNotFoundException">The level isn't one of 1 to 8.</exception>
    public static int GetLevelStateNameHash(int level) => s_levelStateHashes[level];
}
