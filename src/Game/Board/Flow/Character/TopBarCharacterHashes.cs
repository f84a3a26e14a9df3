/*
 * Hashes the animator's parameter names once, so that the view, the loop behaviours and the mood
 * behaviour address the same parameters by number.
 */
using Tallbrook.Engine.Animation;

namespace Tallbrook.Board.Flow;

/// <summary>The parameters of the character's animator.</summary>
internal static class TopBarCharacterHashes
{
    public static readonly int State = AnimatorHash.Of("state");
    public static readonly int Index = AnimatorHash.Of("index");
    public static readonly int Act = AnimatorHash.Of("act");
    public static readonly int Sad = AnimatorHash.Of("sad");
    public static readonly int Excited = AnimatorHash.Of("excited");
}
