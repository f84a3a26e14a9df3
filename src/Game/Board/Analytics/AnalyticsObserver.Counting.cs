/*
 * Counts what happens on the board into LevelEndEvent, which is sent when the level ends.
 * ListenToBoard registers the handlers, and each event then adds to the fields it concerns.
 * Matches made by the player and by the board share CountMatch, which also counts the boosters
 * they create. Until the board is filled LevelEndEvent is null, and the counting handlers then do
 * nothing. A new kind of event needs its interface, its handler and its line in ListenToBoard.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

public sealed partial class AnalyticsObserver :
    IEventHandler<CascadeStableEvent>,
    IEventHandler<CascadeUnstableEvent>,
    IEventHandler<PowerUpUsedEvent>,
    IEventHandler<ObstacleDamagedEvent>,
    IEventHandler<BirdFallStepEvent>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<MatchComboStartedEvent>,
    IEventHandler<BoosterTriggeredEvent>
{
    /// <summary>
    /// Stops at zero, so surplus hits are dropped: with 2 left, a decrease of 3 gives 0. Without an
    /// end event nothing is stored.
    /// </summary>
    public void DecreaseObstacleHitLeft(int decreaseAmount) => LevelEndEvent?.obstacle_hit_left = Math.Max(0, ObstacleHitLeft - decreaseAmount);

    /// <summary>The level has come to take more hits than it said, or fewer.</summary>
    public void AdjustObstacleHits(int change)
    {
        // Both numbers move by the same amount, so the hits already made stay the same. With a sum
        // of 40 and 15 left, a change of 5 gives 45 and 20, and 25 hits made either way.
        LevelEndEvent?.obstacle_hit_sum += change;
        LevelEndEvent?.obstacle_hit_left += change;
    }

    /// <summary>
    /// Replaces the number instead of adding to it, so callers pass the total.
    /// </summary>
    [PublicAPI]
    public void SetAttackMeterPointsEarned(int points) => LevelEndEvent?.attackmeter_points_earned = points;

    /// <summary>
    /// Before the board is filled the numbers come out blank, as there is no event to read.
    /// </summary>
    [PublicAPI]
    public void LogCounts()
    {
        EngineLog.Error($"AnalyticsObserver - Red: {LevelEndEvent?.red_item_collected}");
        EngineLog.Error($"AnalyticsObserver - Green: {LevelEndEvent?.green_item_collected}");
        EngineLog.Error($"AnalyticsObserver - Blue: {LevelEndEvent?.blue_item_collected}");
        EngineLog.Error($"AnalyticsObserver - Yellow: {LevelEndEvent?.yellow_item_collected}");
        EngineLog.Error($"AnalyticsObserver - Purple: {LevelEndEvent?.purple_item_collected}");
        EngineLog.Error("AnalyticsObserver - ---------------------------------------------");
    }

    public void OnEventReceived(ref CascadeStableEvent evt)
    {
        if (Clock.GetCustomClockExists(LevelIdleDurationClockName))
            Clock.PauseCustomClock(LevelIdleDurationClockName);
    }

    public void OnEventReceived(ref CascadeUnstableEvent evt)
    {
        Clock.StartCustomClock(LevelIdleDurationClockName);
        Clock.ResumeCustomClock(LevelIdleDurationClockName);
    }

    public void OnEventReceived(ref PowerUpUsedEvent evt)
    {
        if (LevelEndEvent is not { } end)
            return;
        // The switch is there for its side effect: just the matching arm runs, and the value it
        // yields is thrown away. An index outside 0 to 4 counts nothing.
        _ = evt.Index switch
        {
            0 => end.powerup_0_used_count++,
            1 => end.powerup_1_used_count++,
            2 => end.powerup_2_used_count++,
            3 => end.powerup_3_used_count++,
            4 => end.powerup_4_used_count++,
            _ => 0,
        };
    }

    public void OnEventReceived(ref ObstacleDamagedEvent evt)
    {
        // Damage can come without this flag, and then it leaves the number of hits left alone.
        if (evt.ReduceHitCount)
            DecreaseObstacleHitLeft(1);
    }

    /// <summary>
    /// Each step that a bird falls counts as one hit, whatever the event carries.
    /// </summary>
    public void OnEventReceived(ref BirdFallStepEvent evt) => DecreaseObstacleHitLeft(1);

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        // Items without the LinkItem flag are left out altogether, even where the level asks for
        // them.
        if (LevelEndEvent is not { } end || !evt.Item.Flags.ContainsAny(BoardFlags.LinkItem))
            return;
        int chain = evt.Item.Chain;
        end.red_item_collected += Bit(chain == ItemDbConstants.Red.Guid);
        end.green_item_collected += Bit(chain == ItemDbConstants.Green.Guid);
        end.blue_item_collected += Bit(chain == ItemDbConstants.Blue.Guid);
        end.yellow_item_collected += Bit(chain == ItemDbConstants.Yellow.Guid);
        // Pink items are reported in the field named purple.
        end.purple_item_collected += Bit(chain == ItemDbConstants.Pink.Guid);
        // Goal items are part of the hits that the level takes, so destroying one brings the rest
        // down just as damage to an obstacle does.
        if (Session.Level.AsksFor(chain))
            DecreaseObstacleHitLeft(1);
    }

    public void OnEventReceived(ref ManualMatchCompletedEvent evt) => CountMatch(evt.Shape, byPlayer: true);

    public void OnEventReceived(ref AutoMatchCompletedEvent evt) => CountMatch(evt.Shape, byPlayer: false);

    public void OnEventReceived(ref MatchComboStartedEvent evt)
    {
        if (LevelEndEvent is not { } end)
            return;
        end.combo_total++;
        // A name that isn't listed goes to combo_unknown, so the separate counters always add up
        // with combo_total. A renamed combo would move there without any error.
        _ = evt.Combo.Name switch
        {
            "combo_propeller_bomb" => end.combo_propeller_bomb++,
            "combo_propeller_propeller" => end.combo_propeller_propeller++,
            "combo_propeller_rocket" => end.combo_propeller_rocket++,
            "combo_propeller_lightball" => end.combo_propeller_lightball++,
            "combo_bomb_bomb" => end.combo_bomb_bomb++,
            "combo_bomb_rocket" => end.combo_bomb_rocket++,
            "combo_bomb_lightball" => end.combo_bomb_lightball++,
            "combo_rocket_rocket" => end.combo_rocket_rocket++,
            "combo_rocket_lightball" => end.combo_rocket_lightball++,
            "combo_lightball_lightball" => end.combo_lightball_lightball++,
            _ => end.combo_unknown++,
        };
    }

    public void OnEventReceived(ref BoosterTriggeredEvent evt)
    {
        if (LevelEndEvent is not { } end)
            return;
        // Counted before the trigger type is looked at. Of three boosters, one set off by input,
        // one by another trigger and one of type Other, the run total gets 3, activated 1 and
        // triggered 1.
        end.total_booster_run++;
        if (evt.TriggerType == BoosterTriggerType.Other)
            return;
        bool byPlayer = evt.TriggerType == BoosterTriggerType.Input;
        _ = byPlayer ? end.total_booster_activated++ : end.total_booster_triggered++;
        // Names that aren't listed have counters of their own, so the counters by type add up to
        // the activated and triggered totals.
        _ = evt.Item.Template.AnalyticsName switch
        {
            "rocket" => byPlayer ? end.rocket_activated++ : end.rocket_triggered++,
            "bomb" => byPlayer ? end.bomb_activated++ : end.bomb_triggered++,
            "propeller" => byPlayer ? end.propeller_activated++ : end.propeller_triggered++,
            "lightball" => byPlayer ? end.lightball_activated++ : end.lightball_triggered++,
            _ => byPlayer ? end.unknown_booster_activated++ : end.unknown_booster_triggered++,
        };
    }

    /// <summary>
    /// Implementing the interface isn't enough; a handler hears nothing until it is added here.
    /// </summary>
    private void ListenToBoard(EventManager events)
    {
        events.AddListener<CascadeStableEvent>(this, Priority.VeryLow);
        events.AddListener<CascadeUnstableEvent>(this, Priority.VeryLow);
        events.AddListener<PowerUpUsedEvent>(this, Priority.Critical);
        events.AddListener<ObstacleDamagedEvent>(this, Priority.Low);
        events.AddListener<BirdFallStepEvent>(this);
        events.AddListener<WillDestroyItemEvent>(this);
        events.AddListener<ManualMatchCompletedEvent>(this);
        events.AddListener<AutoMatchCompletedEvent>(this);
        events.AddListener<MatchComboStartedEvent>(this);
        events.AddListener<BoosterTriggeredEvent>(this);
    }

    /// <summary>
    /// Counts the match by its shape and by who made it, then the booster it leaves, if any. A
    /// player's L that leaves a bomb raises six fields by one: total_match, user_total_match,
    /// user_L_match, total_created_booster, user_created_booster and user_created_bomb.
    /// </summary>
    private void CountMatch(MatchShape shape, bool byPlayer)
    {
        if (LevelEndEvent is not { } end)
            return;
        end.total_match++;
        _ = byPlayer ? end.user_total_match++ : end.auto_total_match++;
        _ = shape.Name switch
        {
            "3" => byPlayer ? end.user_3_match++ : end.auto_3_match++,
            "4" => byPlayer ? end.user_4_match++ : end.auto_4_match++,
            "5" => byPlayer ? end.user_5_match++ : end.auto_5_match++,
            "square" => byPlayer ? end.user_square_match++ : end.auto_square_match++,
            "5_propeller" => byPlayer ? end.user_5_propeller_match++ : end.auto_5_propeller_match++,
            "L" => byPlayer ? end.user_L_match++ : end.auto_L_match++,
            "T" => byPlayer ? end.user_T_match++ : end.auto_T_match++,
            _ => byPlayer ? end.user_unknown_match++ : end.auto_unknown_match++,
        };
        // A match that leaves no booster is done here; its shape has been counted already.
        if (!shape.Reward.IsValid)
            return;
        end.total_created_booster++;
        _ = byPlayer ? end.user_created_booster++ : end.auto_created_booster++;
        // Here a name that isn't listed has no counter, so the created total can be higher than
        // the sum of the four types.
        _ = GetItemTemplate(shape.Reward).AnalyticsName switch
        {
            "rocket" => byPlayer ? end.user_created_rocket++ : end.auto_created_rocket++,
            "bomb" => byPlayer ? end.user_created_bomb++ : end.auto_created_bomb++,
            "propeller" => byPlayer ? end.user_created_propeller++ : end.auto_created_propeller++,
            "lightball" => byPlayer ? end.user_created_lightball++ : end.auto_created_lightball++,
            _ => 0,
        };
    }
}
