using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The step at home that announces a tournament. Seeing it for the first time is what starts one.</summary>
public sealed class WorldTournamentStartPopup :
    Popup, IBlockSequence, IEventHandler<WorldTournamentEventStartedEvent>, IEventHandler<WorldTournamentEventLoadedEvent>
{
    private Sequence m_sequence = null!;
    private Clock m_timer = null!;
    private CollectIcon m_rewardIcon = null!;
    private bool m_isInSequence;
    private bool m_wasInputBlocked;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    public static WorldTournamentStartPopup Add(Transform parent, Sequence steps)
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
        kit.AddActionButton("Play");
        return kit.Finish<WorldTournamentStartPopup>(popup => (popup.m_sequence, popup.m_timer, popup.m_rewardIcon) = (steps, timer, reward));
    }

    public bool CanExecuteSequence()
    {
        Tournament.ForgetIfOverWithoutStep();
        return !Tournament.IsStartPopupShown && Tournament.CanStartEvent() && !Tournament.HasActiveEvent(includeRewardClaimed: true);
    }

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    public async Promise ExecuteSequenceAsync()
    {
        m_isInSequence = true;
        EnterPopup();
        await Promise.WaitUntil(() => !m_isInSequence);
    }

    public void CollectAllSequenceRewards()
    {
    }

    public void OnEventReceived(ref WorldTournamentEventStartedEvent evt) => WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);

    public void OnEventReceived(ref WorldTournamentEventLoadedEvent evt) => WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);

    protected override void OnCreated()
    {
        this.Listen<WorldTournamentEventStartedEvent>();
        this.Listen<WorldTournamentEventLoadedEvent>();
        m_sequence.AddChildRuntime(this);
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_wasInputBlocked = GlobalInputBlocker.Instance.IsBlocked;
        if (Tournament.CurrentEvent is not { } definition)
        {
            ExitPopup();
            return;
        }

        GlobalInputBlocker.Instance.UnblockInput();
        Tournament.ForgetIfOverWithoutStep();
        if (!Tournament.IsStartPopupShown)
        {
            Tournament.IsStartPopupShown = true;
            Tournament.TryStartEvent();
            Kit.Play("events/fanfare");
        }

        m_rewardIcon.SetData(WorldTournamentUtility.ToCollectIconData(definition.GetCurrentStep(0)) with { EnableClick = false });
        WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);
    }

    protected override void OnHide()
    {
        base.OnHide();
        if (m_wasInputBlocked && m_isInSequence)
            GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);
        m_isInSequence = false;
    }

    protected override void OnActionButtonClicked()
    {
        ISequence? step = m_isInSequence ? this : null;
        ExitPopup();
        PreLevelPopupEnterHelper.TryEnterPreLevelPopup(step);
    }
}
