/*
 * Sets up the damage dealer and hits the stack of a single slot without any wait.
 * ApplyBombDamageSingle turns away cells off the board and catches exceptions, while HitSlot goes
 * down a copy of the slot's items and hands them to ApplyBombDamageToItem until something shields
 * the rest. ResolveDependencies has to run before any hit, as it fetches the managers for effects
 * and highlights. SubscribeToEvents has to run as well, since it registers the listener that
 * destroys items.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Simulation;

/// <summary>Deals all damage that spreads from a centre, and that of a match to its own items.</summary>
public sealed partial class BombDamageDealer : GameSystem<BombDamageDealer>
{
    /// <summary>What <see cref="ItemDestroyedEvent.DestroyerId"/> is for items that a blast destroys.</summary>
    public const int DestroyerId = 999;

    private static readonly Color s_highlightColor = new(1f, 1f, 1f, 0.5f);

    private ParticleSystemManager m_particleSystemManager = null!;
    private CellHighlightManager m_cellHighlightManager = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_particleSystemManager = boardContainer.Resolve<ParticleSystemManager>();
        m_cellHighlightManager = boardContainer.Resolve<CellHighlightManager>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener(this);
    }

    /// <summary>
    /// Damages the items of one slot at once, from the top one down. What belongs to the game blasts a single cell with
    /// <see cref="ApplyBombDamage"/> and <see cref="RangeParameters.Single"/>.
    /// </summary>
    /// <returns>Whether one of them shielded those below.</returns>
    public bool ApplyBombDamageSingle(
        int slot, int damage, Item bombItem = default, bool delayFallAfterDestroy = false, int reason = -1, int sourceSlot = -1, bool playsPop = true)
    {
        try
        {
            return IsOnBoard(slot) && HitSlot(slot, damage, bombItem, delayFallAfterDestroy, reason, sourceSlot, playsPop);
        }
        catch (Exception exception)
        {
            // Items above the one that failed may have been hit already, though the result is
            // false.
            Log.Exception(exception);
            return false;
        }
    }

    private bool HitSlot(int slot, int damage, Item bombItem, bool delayFallAfterDestroy, int reason, int sourceSlot, bool playsPop)
    {
        GameSession session = Session;
        m_cellHighlightManager.AddHighlight(slot, s_highlightColor);
        // One id for all items of the slot, so that listeners can tell that the hits belong
        // together.
        int id = NextBombEventId;
        using UList<Item> items = new(session.BoardManager.GetSlotItems(slot), Allocator.Temp);
        Layer floor = Layer.Background;
        bool isConsumed = false;
        for (int i = items.Count - 1; i >= 0 && session.IsCurrent; i--)
        {
            Item item = items[i];
            if (!item.IsValid)
            {
                LogInvalidItem(slot);
                continue;
            }

            Layer layer = item.Layer;
            // Items on the floor's own layer are still hit, and only lower layers are covered.
            if (layer < floor)
                break;
            if (item.Flags.ContainsAny(BoardFlags.DisableReceiveBombDamage))
            {
                // Unlike in HitItems, this shields the lower layers even with
                // AllowReceiveBombDamageBelow. It doesn't make the result true, which takes an
                // item that consumed the hit.
                floor = layer;
            }
            else if (ApplyBombDamageToItem(item, damage, bombItem, id, delayFallAfterDestroy, reason, sourceSlot, playsPop))
            {
                floor = layer;
                isConsumed = true;
            }
        }

        return isConsumed;
    }

    private static void LogInvalidItem(int slot) => Log.Exception(new InvalidOperationException($"BombDamage: Invalid item in slot {slot}"));

    /// <summary>
    /// A disabled cell still counts if items fall through it.
    /// </summary>
    private bool IsOnBoard(int slot) => Session.BoardManager.GetSlotEnabled(slot) || Session.BoardManager.GetSlotFallThrough(slot);
}
