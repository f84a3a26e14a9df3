using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.LiveOps;

/// <summary>A row of an event's leaderboard, however it looks.</summary>
public abstract class TournamentEntryBase : Component
{
    /// <param name="delay">In seconds.</param>
    public abstract void Show(float delay);

    public abstract void Hide();

    public abstract void SetData(bool isUser, int rank, string userName, int progress, CollectIconData rewardData);

    public abstract void SetProgressionIcon(Sprite sprite);

    /// <summary>Lets a row that is scrolled out of its list save its draws.</summary>
    public virtual void SetInSight(bool isInSight)
    {
    }
}
