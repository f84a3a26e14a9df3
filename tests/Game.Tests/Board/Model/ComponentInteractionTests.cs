/*
 * Checks how items with an interaction component are fired, using a small component and system
 * defined below. An item marked as instant fires by itself, without costing a move, once it has
 * waited; others fire when tapped. The system merely notes the calls and consumes them, so the
 * item stays on the board until a test destroys it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class ComponentInteractionTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("r.");
    private readonly BangSystem m_bangs = new();

    public ComponentInteractionTests()
    {
        // The system must be in the collection before the level starts again, so that the new
        // session runs with it.
        m_board.Runner.CurrentModeAsset.SystemCollection!.Systems.Insert(0, m_bangs);
        m_board.Runner.StartLevel(m_board.Session.Level, GameSessionTriggerType.PlayTest);
        m_board.Settle();
    }

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void An_item_that_fires_by_itself_does_so_once_while_its_slot_waits()
    {
        Create(instantly: true);
        // Nothing has fired yet, but the waiting item already holds its slot: it may not fall,
        // takes no input, and keeps the board from being stable.
        m_board.Step(10);
        Assert.Empty(m_bangs.Fired);
        Assert.True(m_board.Session.BoardManager.AnyCellFlags(1, BoardFlags.DisableSlotFall));
        Assert.False(m_board.Session.InputManager.IsSlotInputEnabled(1) || m_board.Session.StabilityManager.IsBoardStable());
        m_board.Settle();
        // The item fired itself, so the call is internal and costs no move, although the system
        // asks for one on interaction.
        Assert.Equal([(true, false)], m_bangs.Fired);

        m_board.Session.ItemManager.DestroyItem(m_board[1, 0]);
        Create(instantly: true);
        // Destroyed before its turn, the second item must neither fire later nor stay in the count
        // of living items.
        m_board.Session.ItemManager.DestroyItem(m_board[1, 0]);
        m_board.Settle();
        Assert.Equal((1, 0), (m_bangs.Fired.Count, m_bangs.AliveItemCount));
    }

    [Fact]
    public void Others_fire_when_they_are_tapped()
    {
        Create(instantly: false);
        m_board.Record<BeforeItemInteractedEvent>(static evt => $"costs a move: {evt.UseMove}");
        m_board.Tap((1, 0));
        Assert.Equal([(false, true)], m_bangs.Fired);
        Assert.Equal(["costs a move: True"], m_board.TakeEvents());
    }

    private void Create(bool instantly)
    {
        // The components are replaced on a clone, so the template of the ordinary g stays as it
        // is.
        ItemTemplate template = (ItemTemplate)TestBoard.TemplateOf('g').Clone();
        template.Components = [new Bang { InstantActivation = instantly }];
        m_board.Session.ItemManager.CreateItem(template, new ItemAddress(1, Layer.Default));
    }

    private sealed class Bang : TemplateComponent<Bang>, IInteractionComponent
    {
        public bool InstantActivation { get; init; }
    }

    private sealed class BangSystem : ComponentInteractionSystem<Bang>
    {
        public List<(bool IsInternal, bool UseMove)> Fired { get; } = [];

        protected override bool UseMoveOnInteraction => true;

        protected override void OnInteraction(ref InteractItemCommand evt)
        {
            Fired.Add((evt.IsInternal, evt.UseMove));
            // Marks the command as handled, so that the interaction counts as having taken place.
            evt.IsConsumed = true;
        }
    }
}
