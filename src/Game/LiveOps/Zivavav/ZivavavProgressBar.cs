/*
 * Builds and fills the bar for one step of the event. Add creates the parts, Initialize sets them
 * from the controller, and ShowRewards can later change the reward alone, as the animator does
 * between steps. A reward without a picture is remembered, and OnUpdate tries it again.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The present step of the collecting event: the item, how far the player is, the reward, and the time that is left.</summary>
public sealed class ZivavavProgressBar : Component
{
    /// <summary>For one step.</summary>
    internal const float FillSeconds = 0.5f;

    /// <summary>
    /// The medallions sit 40 beyond each end of the fill: 500 / 2 + 40 = 290 to the left and right.
    /// </summary>
    private const float Width = 500f;

    /// <summary>The pictures of rewards come a little after the start of the game.</summary>
    private Reward[]? m_rewardsWithoutPicture;

    public Clock Clock { get; private set; } = null!;

    public SizeDeltaProgressBar Fill { get; private set; } = null!;

    public UiImage TargetImage { get; private set; } = null!;

    public CollectIcon RewardIcon { get; private set; } = null!;

    /// <summary>Builds the bar on that rect.</summary>
    public static ZivavavProgressBar Add(RectTransform root) => root.SceneObject.AddComponent<ZivavavProgressBar>(bar =>
    {
        bar.Clock = Clock.Add(root, new Vector2(0f, -52f), 220f);
        bar.Fill = root.AddProgressBar(Width, height: 66f);
        bar.Fill.ProgressDuration = FillSeconds;
        UiImage start = root.AddIcon("ui/medallion_violet", 124f, new Vector2(-(Width / 2f) - 40f, 0f));
        bar.TargetImage = start.Transform.AddIcon("board/heart_red", 80f, new Vector2(0f, 5f));
        UiImage end = root.AddIcon("ui/medallion_cream", 124f, new Vector2((Width / 2f) + 40f, 0f));
        bar.RewardIcon = CollectIcon.Add(end.Transform, 92f, new Vector2(0f, 6f));
    });

    /// <summary>
    /// Uses the progress already shown, not the one in game, so that a gain is left for the
    /// animation. A total of 130 in a step that starts at 100 with a target of 60 shows 30 of 60.
    /// </summary>
    public void Initialize(ZivavavEvent activeEvent, MainZivavavController controller, bool ignoreProgressBarUpdate)
    {
        ZivavavStep step = activeEvent.GetStep(controller.Progress);
        TargetImage.Sprite = controller.Target?.Icon;
        Clock.SetEndDate(activeEvent.GetOwnEnd());
        ShowRewards(step.Rewards);
        if (!ignoreProgressBarUpdate)
            Fill.Show(controller.Progress - step.StartProgress, step.TargetAmount);
    }

    public void ShowRewards(Reward[] rewards)
    {
        CollectIconData data = LiveOpsTournamentUtility.ToCollectIconData(rewards, enableClick: true, useChest: true, giftIndex: 0);
        RewardIcon.SetData(data);
        // An empty reward list also has nothing to wait for, so it isn't remembered. Once a
        // picture is found this becomes null, which ends the retries in OnUpdate.
        m_rewardsWithoutPicture = data.Icon is null && rewards.Length > 0 ? rewards : null;
    }

    protected override void OnUpdate()
    {
        if (m_rewardsWithoutPicture is { } rewards)
            ShowRewards(rewards);
    }
}
