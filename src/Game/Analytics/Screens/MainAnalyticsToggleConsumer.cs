/*
 * Translates a switch's state or a page change into the matching event and sends it. ToggleType
 * has to be set first, since it decides what a bool means and whether pages count at all.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Reports for the screens at home.</summary>
public sealed class MainAnalyticsToggleConsumer : AnalyticsToggleConsumer, IConsumer<bool>, IConsumer<(int Page, bool IsSelected)>
{
    public MainAnalyticsToggleConsumer()
    {
        // DescribeSetting copies both values into the settings events.
        game_guid = "";
        medium = "settings";
    }

    public void Consume(bool value)
    {
        if (!EnsureDependencies())
            return;
        // Types that are neither listed here nor a setting yield null, which Send drops.
        Send(ToggleType switch
        {
            AnalyticsToggleType.Board_Entry => value ? new PlayClickAnalyticsEvent() : new PlayCancelAnalyticsEvent(),
            AnalyticsToggleType.OutOfLives => value ? new OutOfLivesOpenAnalyticsEvent() : new OutOfLivesCancelAnalyticsEvent(),
            _ => DescribeSetting(value),
        });
    }

    public void Consume((int Page, bool IsSelected) value)
    {
        // Page changes count only for the main page bar, and only for the page being entered, not
        // the one being left.
        if (!EnsureDependencies() || ToggleType != AnalyticsToggleType.Main_Page || !value.IsSelected)
            return;
        Send(value.Page switch
        {
            0 => new ShopOpenAnalyticsEvent { trigger = "", shop_session_id = "" },
            3 => new TeamsOpenAnalyticsEvent(),
            _ => null,
        });
    }
}
