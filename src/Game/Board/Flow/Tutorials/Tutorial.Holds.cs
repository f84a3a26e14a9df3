using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <content>
/// What a tutorial takes from the board. Others block slots too, so it keeps count and gives back exactly that, however it ends.
/// </content>
public abstract partial class Tutorial
{
    private readonly List<Action> m_listenerRemovals = [];
    private readonly HashSet<int> m_disabledSlots = [];
    private readonly HashSet<int> m_disabledSwipes = [];

    protected delegate void Reaction<T>(ref T evt);

    private MatchInputModule Swipes => Session.GetSystem<MatchManager>()!.Input;

    /// <summary>Listens until the tutorial is disposed.</summary>
    /// <param name="bus">The board's unless another is given.</param>
    /// <returns>Stops it sooner.</returns>
    protected Action Listen<T>(Reaction<T> reaction, Priority priority = Priority.Normal, EventManager? bus = null)
        where T : struct, IEvent
    {
        bus ??= Session.EventManager;
        Listener<T> listener = new(reaction);
        bus.AddListener(listener, priority);
        m_listenerRemovals.Add(Stop);
        return Stop;

        void Stop() => bus.RemoveListener(listener);
    }

    /// <summary>Hears what is sent to the items in these slots, until the tutorial is disposed.</summary>
    protected void ListenToSlots<T>(IEnumerable<int> slots, Reaction<T> reaction)
        where T : struct, IEvent
    {
        EventManager bus = Session.EventManager;
        Listener<T> listener = new(reaction);
        foreach (int slot in slots)
        {
            bus.AddSlotListener(listener, slot);
            m_listenerRemovals.Add(() => bus.RemoveSlotListener(listener, slot));
        }
    }

    /// <summary>Acts in a later fixed step, unless the tutorial has ended by then.</summary>
    protected void RunDelayed(int delayMs, Action action) => Session.FixedLoop.RunDelayed(delayMs, this, action, static (tutorial, action) =>
    {
        if (!tutorial.IsDisposed)
            action();
    });

    protected void DisableAllSlots()
    {
        foreach (int slot in AllSlots().Where(m_disabledSlots.Add))
            Session.InputManager.DisableSlotInput(slot);
    }

    protected void EnableSlots(params IEnumerable<int> slots)
    {
        foreach (int slot in slots.Where(m_disabledSlots.Remove))
            Session.InputManager.EnableSlotInput(slot);
    }

    protected void DisableAllSwipes()
    {
        foreach (int slot in AllSlots().Where(m_disabledSwipes.Add))
            Swipes.DisableSlotInput(slot);
    }

    protected void EnableSwipes(IEnumerable<int> slots)
    {
        foreach (int slot in slots.Where(m_disabledSwipes.Remove))
            Swipes.EnableSlotInput(slot);
    }

    private void ReleaseHolds()
    {
        m_listenerRemovals.ForEach(static remove => remove());
        m_listenerRemovals.Clear();

        // The counters of a session that ends have gone already.
        if (!Session.IsInitialized)
            return;
        EnableSlots(AllSlots());
        EnableSwipes(AllSlots());
    }

    private sealed class Listener<T>(Reaction<T> reaction) : IEventHandler<T>
        where T : struct, IEvent
    {
        public void OnEventReceived(ref T evt) => reaction(ref evt);
    }
}
