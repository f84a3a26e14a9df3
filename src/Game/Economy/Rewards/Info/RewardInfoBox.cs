/*
 * Shows up to five rewards in one shared panel that hangs below a point of the world. Add prepares
 * a RewardInfoSet for each possible number; Show picks the fitting one, places the panel and lets
 * the set rent its icons, and Hide gives them back. Clicks on icons come in through Toggle, while
 * OnUpdate closes the box on any press and counts the frames since it closed.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The one floating box that tells what is in a chest. Any press closes it.</summary>
public sealed class RewardInfoBox : Component, IEscapeHandler
{
    /// <summary>Keeps the tap that closes the box from opening it again.</summary>
    public const int FrameCountToWait = 10;

    private const int MostRewards = 5;
    private const float Height = 250f;

    private RewardInfoSet[] m_rewardSets = [];
    private Canvas m_canvas = null!;
    private UiImage m_backgroundImage = null!;
    /// <summary>
    /// Starts at zero, so Toggle opens nothing in the first frames after creation either.
    /// </summary>
    private int m_framePassedSinceHide;

    public bool IsVisible { get; private set; }

    bool IEscapeHandler.AnswersEscape => IsVisible;

    /// <summary>Its icons come from the pool of <see cref="CollectIcon.Template"/>.</summary>
    public static RewardInfoBox Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Reward info", CanvasOrder.Rewards - 10);
        UiImage ground = canvas.Transform.AddImage("ui/frame", Vector2.Zero, new Vector2(Height));
        // The pivot at the middle of the top edge makes the panel hang down from the position it
        // is given.
        ground.RectTransform.Pivot = new Vector2(0.5f, 1f);
        // The order matters: GetRewardSet finds the set for n rewards at index n - 1.
        RewardInfoSet[] sets = [.. Enumerable.Range(1, MostRewards).Select(count => RewardInfoSet.Add(ground.Transform, count))];
        canvas.Enabled = false;
        return canvas.SceneObject.AddComponent<RewardInfoBox>(box =>
        {
            box.m_canvas = canvas;
            box.m_backgroundImage = ground;
            box.m_rewardSets = sets;
        });
    }

    public void Toggle(IReadOnlyList<Reward> rewards, Vector3 position)
    {
        // A call during the wait lands in Hide as well, which starts the count again. Show itself
        // does not look at the count.
        if (IsVisible || m_framePassedSinceHide < FrameCountToWait)
            Hide();
        else
            Show(rewards, position);
    }

    /// <summary>Hangs the box below that point of the world, moved as far as the view demands.</summary>
    public void Show(IReadOnlyList<Reward> rewards, Vector3 position)
    {
        // With no rewards or more than five nothing changes, and a box that is already open stays
        // as it is.
        if (GetRewardSet(rewards.Count) is not { } set)
            return;
        // Show may be called while the box is open, and a set only adds to the icons it holds.
        ReturnRewardItems();
        m_canvas.Enabled = IsVisible = true;
        RectTransform ground = m_backgroundImage.RectTransform;
        ground.Position = position;
        // AnchoredPosition is read after the world position was set, and then clamped. If the
        // reference width were 1080, a panel 600 wide could move 240 to either side. The lower
        // bound keeps the top edge a full panel height above the bottom of the canvas.
        float room = (Canvas.ReferenceWidth - set.BgWidth) / 2f;
        float lowest = Height - (m_canvas.SceneObject.RectTransform.Size.Y / 2f);
        ground.AnchoredPosition = new Vector2(Math.Clamp(ground.AnchoredPosition.X, -room, room), Math.Max(ground.AnchoredPosition.Y, lowest));
        set.SetRewardItems(CollectIcon.Template, ground, rewards);
    }

    public void Hide()
    {
        m_canvas.Enabled = IsVisible = false;
        m_framePassedSinceHide = 0;
        ReturnRewardItems();
    }

    void IEscapeHandler.OnEscape() => Hide();

    public void SetBackgroundImage(Sprite sprite) => m_backgroundImage.Sprite = sprite;

    /// <summary>Null for a number that has no layout.</summary>
    public RewardInfoSet? GetRewardSet(int rewardsCount) => m_rewardSets.ElementAtOrDefault(rewardsCount - 1);

    public void ReturnRewardItems() => Array.ForEach(m_rewardSets, set => set.ReturnRewardItems());

    protected override void OnCreated() => DI.Bind(this);

    protected override void OnDestroyed() => DI.Dispose<RewardInfoBox>();

    protected override void OnUpdate()
    {
        // A press on the icon of an open box closes it here first. If the click then reaches
        // Toggle within ten frames, the count is still too low and the box stays closed.
        if (!IsVisible)
            m_framePassedSinceHide = Math.Min(m_framePassedSinceHide + 1, FrameCountToWait);
        else if (EngineHost.Current.Input.PointerWentDown)
            Hide();
    }
}
