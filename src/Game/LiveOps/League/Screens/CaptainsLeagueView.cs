/*
 * Fills the shared tournament view with the league's players, prizes and clock, and switches
 * between two states each time it is shown. While the league runs there are an exit button and a
 * rule with the countdown; once it is complete both give way to CaptainsLeagueFinalView at the
 * foot. The start of a league sets the clocks, and its end cleans up, hides the view and lets the
 * header picture go. Players, ranks and rewards come from CaptainsLeagueManager.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The league's leaderboard. When the league is over, the only way out is to claim its result.</summary>
public sealed class CaptainsLeagueView :
    TournamentView<CaptainsLeagueView>, IEventHandler<CaptainsLeagueEventStartedEvent>, IEventHandler<CaptainsLeagueEventEndedEvent>
{
    /// <summary>
    /// Used both for the final panel and for the space the list leaves to it, so the two stay in
    /// step.
    /// </summary>
    private const float FootHeight = 310f;

    private readonly AddressableSpriteLoader m_bgLoader = new("league/header");

    private StandingsLayout m_layout = null!;
    private CaptainsLeagueFinalView m_finalView = null!;
    private SceneObject m_rule = null!;

    public bool ResizeScrollParentOnComplete { get; set; } = true;

    private static CaptainsLeagueManager League => CaptainsLeagueManager.Instance;

    /// <summary>
    /// While the league runs the list reaches down to 0; when it is complete it stops 310 above
    /// that, clear of the final panel.
    /// </summary>
    public void SetScrollSize(bool isCompleted) => m_layout.SetListBottom(isCompleted ? FootHeight : 0f, ResizeScrollParentOnComplete);

    public void UnloadAddressableData()
    {
        // Cleared before the loader unloads the sprite it shows. OnBeforeShowInternal loads it
        // again.
        m_layout.Picture.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }

    public void OnEventReceived(ref CaptainsLeagueEventStartedEvent evt)
    {
        // Every league has its own end, so this clock and those of the final panel are set anew.
        SetTimer(Timer);
        m_finalView.PrepareClocks();
    }

    public void OnEventReceived(ref CaptainsLeagueEventEndedEvent evt)
    {
        CleanUp();
        Hide();
        UnloadAddressableData();
    }

    internal static CaptainsLeagueView Add(Transform parent)
    {
        StandingsLayout layout = new(parent, "Captains League", Hue.Violet, Color.FromHex("#33287e"));
        layout.Picture.Transform.AddIcon("league/ship", 340f, new Vector2(0f, -42f));
        RectTransform rule = layout.Plate.AddArea("Rule");
        rule.AddIcon("ui/helm", 130f, new Vector2(-420f, 0f));
        rule.AddParagraph("Win levels to collect wheels\nand lead the fleet!", TextLook.Heading.Sized(44f), new Vector2(0f, -6f), 700f);
        rule.AddIcon("rewards/gift_violet", 130f, new Vector2(420f, 0f));
        return layout.Canvas.SceneObject.AddComponent<CaptainsLeagueView>(view =>
        {
            view.m_layout = layout;
            view.TakeParts(layout);
            view.TournamentIcon = Kit.GetSprite("ui/helm");
            view.m_rule = rule.SceneObject;
            // The clock is a child of the rule and so disappears with it when the league is
            // complete. It has to exist before FollowCountdown is given it.
            view.Timer = Clock.Add(rule, StandingsLayout.ClockPlace, 240f);
            view.FollowCountdown(view.Timer);
            view.m_finalView = CaptainsLeagueFinalView.Add(layout, FootHeight);
        });
    }

    protected override void SetTimer(Clock clock) => CaptainsLeagueUtility.SetLeagueClockEndDate(clock);

    /// <summary>
    /// The manager clears this flag before it announces the end, so the view cannot be opened
    /// between two leagues.
    /// </summary>
    protected override bool CanShow() => CaptainsLeagueUtility.IsActive;

    protected override Promise<string> GetUserNameAsync() => League.GetUserNameAsync();

    /// <summary>
    /// Without a league definition the list is simply empty.
    /// </summary>
    protected override async Promise<List<TournamentUser>> GetTournamentUsersAsync() =>
        League.CurrentEvent is null ? [] : await League.GetEventUsersAsync(sort: true);

    protected override Reward[] GetEndRewards(int rank) => League.GetEndRewards(rank);

    protected override void OnInfoClicked() => UIStatesDbConstants.CaptainsLeagueInfo!.Enter();

    protected override async Promise OnBeforeShowInternal()
    {
        SceneObject.SetActive(true);
        // Read once, so that exit button, rule, result and list all follow the same answer even if
        // the league runs out during the awaits.
        bool isCompleted = League.IsCompleted();
        // Without the exit button the player has to go through the claim, which is what ends the
        // league.
        ExitButton.SceneObject.SetActive(!isCompleted);
        m_rule.SetActive(!isCompleted);
        int rank = await League.GetUserRank();
        m_finalView.Setup(isCompleted, GetEndRewards(rank), rank);
        SetScrollSize(isCompleted);
        // Comes last, so the standings are already laid out while the picture loads.
        m_layout.Picture.Sprite = await m_bgLoader.GetOrLoadBgSpriteAsync();
    }

    protected override void OnHideInternal() => SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<CaptainsLeagueEventStartedEvent>();
        this.Listen<CaptainsLeagueEventEndedEvent>();
        // The view starts hidden, after the base class has set itself up.
        Hide();
    }
}
