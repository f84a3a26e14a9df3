using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Remembers how far the player has come. Every run of the program begins there.</summary>
public sealed class LevelHistory : Service<LevelHistory>, IEventHandler<ChangeEvent<int>>
{
    private const string PlayedLevelCountKey = "played_level_count";

    [Designer]
    private IntVariable m_currentLevel = null!;

    [Designer]
    private IntVariable m_maxReachedLevel = null!;

    [PublicAPI]
    public int PlayedLevelCount
    {
        get => Config.Get(PlayedLevelCountKey, 0, ConfigFlags.Persistent);
        set => Config.Set(PlayedLevelCountKey, value);
    }

    public void OnEventReceived(ref ChangeEvent<int> evt) => Reach(evt.NewValue);

    protected override void OnCreate()
    {
        base.OnCreate();

        // A save that knows only the current level must not lose it.
        Reach(m_currentLevel.Value);
        m_currentLevel.Value = m_maxReachedLevel.Value;

        // To the very end: whoever closes the window with his goals met wins the level only then.
        m_currentLevel.AddValueChangedListener(this);
    }

    private void Reach(int level)
    {
        if (level > m_maxReachedLevel.Value)
            m_maxReachedLevel.Value = level;
    }
}
