/*
 * Announces a tournament on the home screen and starts it. CanExecuteSequence decides whether the
 * step is due; after that either OnShow or OnSkipped calls Begin, which marks the announcement as
 * seen and asks the service to start. The clock is set when the popup shows and again when a
 * started or loaded event arrives, so it follows the tournament's end date. The play button closes
 * the popup and tries to lead on to the next level.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The step at home that announces a tournament. Seeing it for the first time is what starts one.</summary>
public sealed class WorldTournamentStartPopup :
    HomePopup, IEventHandler<WorldTournamentEventStartedEvent>, IEventHandler<WorldTournamentEventLoadedEvent>
{
    private Clock m_timer = null!;
    private CollectIcon m_rewardIcon = null!;
    private SoundingButton m_playButton = null!;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    public static WorldTournamentStartPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "WorldTournamentStart", "World Tournament");
        Transform picture = kit.Body.AddImage("tournament/poster", Vector2.Zero, new Vector2(PopupKit.InnerWidth, 480f)).Transform;
        picture.AddRays(440f, new Vector2(0f, 20f));
        picture.AddIcon("tournament/cup", 380f, new Vector2(0f, 5f));
        picture.AddIcon("ui/otter_cheering", 300f, new Vector2(-285f, -70f));
        Clock timer = Clock.Add(picture, new Vector2(0f, -236f), 240f);
        kit.Body.AddParagraph("Win levels to collect cups,\nand climb the leaderboard!");
        Transform well = kit.Body.AddWell(new Vector2(PopupKit.InnerWidth, 200f));
        well.AddText("First reward", TextLook.Heading, new Vector2(-180f, 0f));
        CollectIcon reward = CollectIcon.AddOnCream(well, 140f, new Vector2(110f, 0f));
        SoundingButton play = kit.AddActionButton("Play");
        return kit.Finish<WorldTournamentStartPopup>(popup =>
        {
            popup.m_playButton = play;
            popup.m_timer = timer;
            // The popup leaves by itself when the countdown ends under it.
            timer.RanOut += popup.ExitPopup;
            popup.m_rewardIcon = reward;
        });
    }

    public override bool CanExecuteSequence()
    {
        // Comes first, so that the questions below are asked after an old tournament has been
        // settled.
        Tournament.ForgetIfSettled();
        // A running tournament blocks a new announcement even when its reward has been claimed.
        return !Tournament.IsStartPopupShown && Tournament.CanStartEvent() && !Tournament.HasActiveEvent(includeRewardClaimed: true);
    }

    public void OnEventReceived(ref WorldTournamentEventStartedEvent evt) => WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);

    public void OnEventReceived(ref WorldTournamentEventLoadedEvent evt) => WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<WorldTournamentEventStartedEvent>();
        this.Listen<WorldTournamentEventLoadedEvent>();
    }

    /// <summary>The level that the player begins instead counts already.</summary>
    protected override void OnSkipped() => Begin();

    protected override void OnShow()
    {
        base.OnShow();
        if (Tournament.CurrentEvent is not { } definition)
        {
            // Without a definition there is no reward to show, and leaving before Begin keeps the
            // announcement unseen.
            ExitPopup();
            return;
        }

        Tournament.ForgetIfSettled();
        // Shown again for a tournament already announced, the popup neither starts it twice nor
        // repeats the fanfare.
        if (!Tournament.IsStartPopupShown)
        {
            Begin();
            Kit.Play("events/fanfare");
        }

        // The caption promises the first reward, so this is step 0 whatever step the player has
        // reached.
        m_rewardIcon.SetData(WorldTournamentUtility.ToCollectIconData(definition.GetCurrentStep(0)) with { EnableClick = false });
        // Follows Begin, so that a tournament started just now already has its end date.
        WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);
        m_playButton.Label!.Text = PreLevelPopupEnterHelper.GetButtonText(Step);
    }

    protected override void OnActionButtonClicked()
    {
        ExitPopup();
        PreLevelPopupEnterHelper.TryEnterPreLevelPopup(Step);
    }

    private static void Begin()
    {
        // A skipped popup passes here as well and counts as seen, so CanExecuteSequence answers no
        // from then on.
        Tournament.IsStartPopupShown = true;
        Tournament.TryStartEvent();
    }
}
