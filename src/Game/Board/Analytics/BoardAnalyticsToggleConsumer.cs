/*
 * Turns the values of a toggle inside a level into analytics events. Each value first passes
 * EnsureDependencies, which needs a running session with an observer, and then takes the game guid
 * afresh from that session.
 */
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

/// <summary>Reports for the level that is being played.</summary>
public sealed class BoardAnalyticsToggleConsumer : AnalyticsToggleConsumer, IConsumer<bool>, IConsumer<string>
{
    private static AnalyticsObserver? Observer => GameSession.Current?.AnalyticsObserver;

    public void Consume(bool value)
    {
        if (!EnsureDependencies())
            return;
        game_guid = Observer!.GameGuid;
        if (game_guid is null)
        {
            // Without a guid the report could not be tied to a play, so it is dropped here.
            EngineLog.Error("Game guid is null");
            return;
        }

        Log.Message($"Consumed {value} for {ToggleType} toggle");
        // Level_Settings stands for a menu, so true is sent as opened and false as closed; other
        // types send the setting itself.
        if (ToggleType != AnalyticsToggleType.Level_Settings)
            Send(DescribeSetting(value));
        else
            Send(value ? new LevelMenuOpenAnalyticsEvent { game_guid = game_guid } : new LevelMenuCloseAnalyticsEvent { game_guid = game_guid });
    }

    /// <summary>Reports nothing.</summary>
    public void Consume(string value)
    {
        if (EnsureDependencies())
            game_guid = Observer!.GameGuid;
    }

    protected override void OnCreated()
    {
        BoardScene.Container.Bind(this);
        medium = "in_level";
    }

    /// <summary>
    /// The observer is checked first, so both Consume methods may use it without a null check.
    /// </summary>
    protected override bool EnsureDependencies() => Observer is not null && base.EnsureDependencies();
}
