/*
 * Shows parts of the live events with sample data. BuildWidgets puts single widgets on one screen,
 * and BuildInfo opens an explanation with three steps. The two collecting pages share
 * ShowCollecting, which prepares the saved state and the active event on a built home and then
 * opens the popup given as its type argument.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The live events and what they share.</summary>
internal static class EventPages
{
    [GalleryPage("event_widgets")]
    public static void BuildWidgets()
    {
        Transform stage = UiStage.Add();
        stage.AddPool(CollectIcon.Template);
        RewardInfoBox.Add(stage);
        Transform screen = stage.AddScreen("Widgets", CanvasOrder.Page).Transform;
        // Counted from the present, so the clock has two hours left whenever the page opens.
        LiveOps.Clock.Add(screen, new Vector2(0f, 500f)).SetEndDate(EngineHost.Current.Clock.LocalNow.AddHours(2));
        // The index starts at 0, so the rank is one more and index 1, the second row, is the
        // player's own. Rows lie 165 apart: the third stands at y = -300 - 330 = -630.
        foreach ((int index, string name) in ((string[])["otter", "Maple", "Pebble", "wren"]).Index())
        {
            Transform row = screen.AddListRow(isOwn: index == 1, new Vector2(0f, -300f - (index * 165f))).Transform;
            RankView.Add(row, new Vector2(-420f, 4f)).SetRank(index + 1);
            UsernameView.Add(row, new Vector2(-70f, 4f)).SetUsername(name);
        }

        ShowChest(CollectIcon.Add(screen, place: new Vector2(300f, 200f)));
    }

    [GalleryPage("event_info")]
    public static void BuildInfo() => UiStage.Show(EventInfoPopup.Add(
        UiStage.Add(), "EventInfo", "How it works", ("ui/star_full", "Win levels"), ("ui/trophy", "Collect cups"), ("ui/chest_red", "Win rewards")));

    [GalleryPage("collecting_start")]
    public static void BuildCollectingStart() => ShowCollecting<ZivavavStartPopup>();

    [GalleryPage("collecting_steps")]
    public static void BuildCollectingSteps() => ShowCollecting<ZivavavDetailsPopup>();

    private static void ShowCollecting<T>()
        where T : Popup
    {
        HomePages.BuildHome();
        // Flag and progress are written before the controller picks its event and before the
        // message goes out, so whoever reacts to either reads these values.
        ZivavavSave.StartPopupShown.Value = true;
        ZivavavSave.Progress.Value = 190;
        DI.Resolve<MainZivavavController>().SetFirstActiveEvent();
        EventManager.Global.SendEvent(new ZivavavEventStartedEvent());
        // Comes last, when the home, the saved state and the active event are all in place.
        UiStage.Open<T>();
    }

    private static void ShowChest(CollectIcon icon)
    {
        Reward[] rewards = [new(RewardType.Gold, 250), new(RewardType.Hammer, 3), new(RewardType.LivesUnlimited, 1800)];
        icon.SetData(LiveOpsTournamentUtility.ToCollectIconData(rewards, enableClick: true, useChest: true, giftIndex: 0));
    }
}
