using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>The booster takes the place of an item.</summary>
public sealed class CreateItemPreLevelBoosterSpawnBehaviour : PreLevelBoosterSpawnBehaviour
{
    [Designer]
    private AssetPointerSO m_vfxPointer = null!;

    /// <exception cref="ArgumentNullException">There is no template. The call itself fails, since a promise would only log it.</exception>
    public override Promise Spawn(GameSession session, ItemTemplate? itemTemplate, int slot, int order, PreLevelBoosterDefinition definition)
    {
        if (!session.IsCurrent)
            return default;
        ArgumentNullException.ThrowIfNull(itemTemplate);

        if (session.BoardManager.TryGetItem(slot, Layer.Default, out Item old))
            session.ItemManager.DestroyItem(old);
        session.ItemManager.CreateItem(itemTemplate, new ItemAddress(slot, Layer.Default));
        m_vfxPointer.GetValue<ParticleSystem>().BurstAt(session.BoardViewManager.GetSlotWorldPosition(slot), random: true);
        return Promise.Yield();
    }
}
