using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>Two special pieces at work together. Until they are gone nothing else happens in their cells.</summary>
public sealed class ComboRun : IDisposable
{
    private const BoardFlags HoldFlags =
        BoardFlags.DisableMove | BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableSlotFall
        | BoardFlags.DisableInput | BoardFlags.DisableReceiveBombDamage;

    private bool m_isHolding = true;

    public ComboRun(GameSession session, Item item1, Item item2)
    {
        Session = session;
        Item1 = item1;
        Item2 = item2;
        (Cell1, Cell2) = (item1.Address.Slot, item2.Address.Slot);
        session.BoardManager.AddFlags(Cell1, HoldFlags);
        session.BoardManager.AddFlags(Cell2, HoldFlags);
    }

    public GameSession Session { get; }

    /// <summary>The one that was swiped. It moves onto the other one.</summary>
    public Item Item1 { get; }

    public Item Item2 { get; }

    public int Cell1 { get; }

    /// <summary>Where the two act.</summary>
    public int Cell2 { get; }

    public int[] Cells => [Cell1, Cell2];

    /// <returns>Whether the session still runs afterwards.</returns>
    public SessionWait SwapAsync() => Session.WaitAsync(Session.GetSystem<MatchManager>()!.Vfx.AnimateSwapOneWay(Item1, Cell2));

    /// <summary>Which of the two has such a record.</summary>
    /// <exception cref="InvalidOperationException">Neither has.</exception>
    public Item Find<T>(out Item other)
        where T : unmanaged, IComponentData
    {
        Item found = FindComponent<T>(Session, Item1, Item2, out _);
        other = found.Equals(Item1) ? Item2 : Item1;
        return found;
    }

    /// <inheritdoc cref="Find"/>
    public static Item FindComponent<T>(GameSession session, Item item1, Item item2, out T data)
        where T : unmanaged, IComponentData
    {
        Item item = session.ItemManager.HasComponent<T>(item1) ? item1 : item2;
        data = session.ItemManager.GetComponent<T>(item).Value;
        return item;
    }

    /// <summary>Takes over what the piece looks like. The caller releases the graphic.</summary>
    public T TakeView<T>(Item item, out GraphicHandle graphic)
        where T : Engine.Scene.Component
    {
        graphic = Session.GraphicManager.ReleaseOwnership(item);
        return ((PoolObject)Session.GraphicManager.GetGraphic(graphic).Target!).GetReference<T>()!;
    }

    /// <summary>Destroys the pieces that are left and lets the board have the cells again.</summary>
    public void RemoveItems()
    {
        DestroyItems();
        Dispose();
    }

    /// <summary>Destroys the pieces that are left. Their cells stay held.</summary>
    public void DestroyItems()
    {
        if (Item1.IsValid)
            Session.ItemManager.DestroyItem(Item1);
        if (Item2.IsValid)
            Session.ItemManager.DestroyItem(Item2);
    }

    /// <summary>What lies below the pieces may spread to where they act.</summary>
    /// <param name="sources">The cells of the pieces, unless there are more.</param>
    public void AnnounceDamage(int cell, int[]? sources = null) =>
        Session.EventManager.SendEvent(new BeforeBoardDamageAppliedEvent(cell, sources ?? Cells));

    /// <summary>Lets the board have the cells again.</summary>
    public void Dispose()
    {
        if (!m_isHolding || !Session.IsCurrent)
            return;
        m_isHolding = false;
        Session.BoardManager.RemoveFlags(Cell2, HoldFlags);
        Session.BoardManager.RemoveFlags(Cell1, HoldFlags);
    }
}
