/*
 * Plays the character in the top bar and the booster charger frame by frame and checks which
 * states they go through. The character is driven by events and by the moves left, and Watch lists
 * the states of his animator while the board steps. The charger is added to the HUD by the tests
 * that need it, prepared with the session, and then sent from state to state. The board belongs to
 * the test class, whose Dispose steps on after removing the charger, before the board itself goes.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Game.Tests.Board.Flow;

public sealed class CharacterTests : IDisposable
{
    private readonly TestBoard m_board = TestBoard.From("ybg\nrrb\ngyr", setUp: level => level.Moves = 6);

    /// <summary>
    /// Looked up at each use, so after a restart it is the view that the session of that moment
    /// holds.
    /// </summary>
    private TopBarCharacterView Otter => m_board.Session.SceneDependencyContainer.Resolve<TopBarCharacterView>();

    public void Dispose()
    {
        // The charger's last blink outlives him.
        m_board.Session.BoardViewManager.Hud!.Find("Booster charge")?.SceneObject.Destroy();
        // These frames have to run between his removal and the end of the board, or the blink
        // would still be under way.
        m_board.Step(250);
        m_board.Dispose();
    }

    [Fact]
    public void He_fears_the_last_moves_mourns_the_loss_and_is_glad_of_more_moves()
    {
        // One of the 6 moves is used, and with 5 left he is already afraid.
        m_board.Session.MoveCounter.UseMove();
        Assert.Equal(["Startle", "Afraid"], Watch(seconds: 10));

        m_board.Session.MoveCounter.MovesLeft = 0;
        m_board.Session.EventManager.SendEvent(new LevelFailEvent(isFromQuit: false));
        string[] mourning = Watch(seconds: 11);
        Assert.Equal(["Slump", "Sad"], mourning[..2]);
        // One of two gestures follows the sadness, and either will do.
        Assert.Contains(mourning[2], (string[])["Sigh", "WipeTear"]);

        // The idle timer is due by now, and mustn't cut his joy short.
        m_board.Session.EventManager.SendEvent(new LevelFail_AddMovesEvent(5));
        Assert.Equal(["Relief"], Watch(seconds: 0.9));
        // Each Watch starts a new list, so the Relief still playing is named again. Then fear
        // returns, because 0 + 5 moves leave him with 5 once more.
        Assert.Equal(["Relief", "Afraid"], Watch(seconds: 10));
    }

    [Fact]
    public void He_cheers_a_win_with_the_last_moves_until_the_next_level_in_which_he_idles_again()
    {
        m_board.Session.MoveCounter.UseMove();
        WinConditionsSatisfiedEvent win = new();
        // The event goes straight to the view and not through the event manager, so the level
        // itself isn't ended by it.
        Otter.OnEventReceived(ref win);
        Assert.Contains(Assert.Single(Watch(seconds: 8)), (string[])["Cheer", "Dance"]);

        m_board.Restart();
        string[] idling = Watch(seconds: 10);
        Assert.Equal(("Rest", TopBarCharacterState.Idle), (idling[0], Otter.State));
        // Ten seconds are enough for him to leave Rest for one of his idle gestures, whichever it
        // is.
        Assert.Contains(idling[1], (string[])["Wave", "StudyBoard", "TipHat", "Sniff", "Dive"]);
    }

    [Fact]
    public void The_charger_charges_until_his_bar_has_caught_up_and_spits_an_item_into_its_slot()
    {
        BoosterChargeView view = BoosterChargeView.Add(m_board.Session.BoardViewManager.Hud!, new Vector2(0f, -700f));
        view.Prepare(m_board.Session);
        view.SetProgress(1f);
        view.TriggerState(BoosterChargeState.charge);
        // The full bar is caught up with in the 44th frame: after 43 he still charges, and one
        // more step ends it.
        m_board.Step(43);
        Assert.Equal(BoosterChargeState.charge, view.State);
        m_board.Step();
        Assert.Equal(BoosterChargeState.charge_end, view.State);

        int spits = 0;
        // Two waiters are set up before the spit, since a single one has to release both.
        CountAsync().Forget();
        CountAsync().Forget();
        view.TriggerState(BoosterChargeState.spit);
        m_board.Step(30);
        Assert.Equal(2, spits);

        GraphicManager graphics = m_board.Session.GraphicManager;
        GraphicHandle graphic = graphics.GetOwnedHandle(m_board[2, 2]);
        using UList<Vector3> points = new([view.GetChargerPosition(), new Vector3(2f, 2f, 0f)], Allocator.Persistent);
        view.AnimateItem(m_board[2, 2], new TweenPathData(points, TweenPathDurationMode.DistanceBased)).Forget();
        // No frame has run yet, but the item has already been moved from its slot to the charger
        // below the board.
        Assert.True(graphics.GetPosition(graphic).Y < 0f);
        m_board.Step(180);
        Assert.Equal(2f, graphics.GetPosition(graphic).Y, 0.01f);
        // The offset that sorts the item during its flight must be gone once it has landed.
        Assert.False(graphics.SortingOffset.TryGetAggregateValue(graphic, out _));

        async Promise CountAsync()
        {
            await view.AwaitSpit();
            spits++;
        }
    }

    [Fact]
    public void A_level_without_the_generator_has_a_lock_in_place_of_the_charger()
    {
        // Flags are stored as the text of their number, and have to be in place before Prepare
        // reads the level.
        m_board.Session.Level.Properties = new LevelPropertyCollection { Data = [new StringKeyValuePair("flags", $"{(int)LevelFlags.DisableBoosterGenerator}")] };
        BoosterChargeView view = BoosterChargeView.Add(m_board.Session.BoardViewManager.Hud!, default);

        view.Prepare(m_board.Session);
        // Asking for the charger has no effect in such a level: he stays unavailable, without
        // particles and unseen.
        view.SetAvailable(true);

        Assert.Equal((false, false, false), (view.IsAvailable, view.GetAvailableParticleSystem().IsEmissionEnabled, view.GetChargerRenderer().Enabled));
    }

    /// <returns>The states of his animator as they follow each other.</returns>
    private string[] Watch(double seconds)
    {
        List<string> states = [];
        for (int frame = 0; frame < seconds / m_board.FrameSeconds; frame++)
        {
            m_board.Step();
            string state = AnimatorHash.NameOf(Otter.Animator.GetState().Hash);
            // A state is noted when it differs from the one before, so one that lasts many frames
            // appears once, and one that returns later appears again.
            if (states.LastOrDefault() != state)
                states.Add(state);
        }

        return [.. states];
    }
}
