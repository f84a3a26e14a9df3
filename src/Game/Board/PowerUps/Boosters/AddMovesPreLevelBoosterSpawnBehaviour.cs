/*
 * Plays the flying badge of AddMovesVisualAnimator instead of placing an item.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>The booster brings moves and leaves its slot as it is.</summary>
public sealed class AddMovesPreLevelBoosterSpawnBehaviour : PreLevelBoosterSpawnBehaviour
{
    [Designer]
    private AssetPointerSO m_visualReferencer = null!;

    /// <summary>
    /// Only the session is used. The promise ends with the animation, whether it ran through or was
    /// cut short.
    /// </summary>
    public override Promise Spawn(GameSession session, ItemTemplate? itemTemplate, int slot, int order, PreLevelBoosterDefinition definition) =>
        m_visualReferencer.GetValue<AddMovesVisualAnimator>().Animate(session);
}
