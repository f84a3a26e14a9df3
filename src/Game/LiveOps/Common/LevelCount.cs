using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>
/// Counts into a saved total while a level runs. Only a won level keeps what it has added: a lost one gives it back, and so does one
/// in which the program has died. <see cref="Begin"/> at a level's start and <see cref="Keep"/> at its win are enough where one reads
/// <see cref="Kept"/>, if every level begins it, also while nothing is counted.
/// </summary>
/// <param name="beforeLevelKey">Exists only while a level counts. One that is found at the start of the program was never finished.</param>
public sealed class LevelCount(IntVariable total, string beforeLevelKey)
{
    /// <summary>The total without the running level.</summary>
    public int Kept => Config.Get(beforeLevelKey, total.Value);

    /// <summary>What the running level has added, and would take back if it isn't won.</summary>
    public int AtStake => Math.Max(0, total.Value - Kept);

    /// <summary>A level starts. If the last one wasn't won, it gives back first.</summary>
    public void Begin()
    {
        GiveBack();
        Config.Set(beforeLevelKey, total.Value);
    }

    public void Add(int points, int most = int.MaxValue) => total.Value = Math.Min(total.Value + points, most);

    /// <summary>The level is won.</summary>
    public void Keep() => Config.Delete(beforeLevelKey);

    /// <summary>For every other end, and for the start of the program, if the total itself must be right at once. Without a level it does nothing.</summary>
    public void GiveBack()
    {
        total.Value -= AtStake;
        Keep();
    }
}
