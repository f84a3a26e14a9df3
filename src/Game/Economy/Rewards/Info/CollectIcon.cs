/*
 * Builds a reward's icon from code, fills it and plays it away. An icon is either added in place
 * through Add or rented from the pool of Template; both ways end in Build, which creates the parts
 * that all other methods use. SetData must come before a click can show anything, as it stores the
 * rewards that OnIconClicked hands to the shared RewardInfoBox. FadeOut leaves the icon
 * transparent, scaled and unmasked, and OnEnabled undoes that when the object is enabled again.
 * The place of the amount is not part of that reset and has its own method.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The picture of a reward with its amount below.</summary>
public sealed class CollectIcon : Component
{
    /// <summary>Has a pool on the home screen. The instances refer to their icon.</summary>
    public static readonly PoolTemplate Template = new("collect_icon", PrefabPool.NeverReturn, static root =>
        root.CustomReference = Build(root.SceneObject), isRect: true);

    private const float Size = 150f;

    private UiImage m_iconImage = null!;
    private Button m_iconButton = null!;
    private UiText m_countText = null!;
    private Transform m_rewardInfoBoxPoint = null!;
    private CanvasGroup m_canvasGroup = null!;
    private Reward[] m_rewards = [];

    public TweenData Fade { get; set; } = new(0.25f, JTEase.Linear, 0.25f);

    public TweenData MoveUp { get; set; } = new(0.25f, JTEase.Linear, 0.125f);

    public float MoveUpAmount { get; set; } = 50f;

    public TweenData PopIn { get; set; } = new(0.25f, JTEase.InQuad);

    /// <summary>Where the amount rests.</summary>
    public float DefaultYAnchorPosition { get; set; } = -82f;

    /// <summary>Lies behind the picture.</summary>
    public Transform ShineParent { get; private set; } = null!;

    /// <summary>Adds one inside a holder that gives it its size, so that its own scale stays free for animations.</summary>
    public static CollectIcon Add(Transform parent, float size = Size, Vector2 place = default)
    {
        RectTransform holder = parent.AddRect("Reward", place, new Vector2(size));
        // The icon is always laid out at 150 and only the holder scales: a size of 75 gives the
        // holder a scale of 0.5, while the icon inside keeps a scale of 1.
        holder.LocalScale = new Vector3(size / Size);
        return Build(holder.AddRect("Icon", Vector2.Zero, new Vector2(Size)).SceneObject);
    }

    /// <summary>Adds one for a wide row on cream, with its amount in brown beside it.</summary>
    public static CollectIcon AddOnCream(Transform parent, float size, Vector2 place)
    {
        CollectIcon icon = Add(parent, size, place);
        UiText amount = icon.m_countText;
        amount.Material = TextLook.Number.Material;
        amount.Color = TextLook.Number.Color;
        amount.Alignment = Alignment.Left;
        amount.Transform.LocalScale = new Vector3(1.3f);
        // Measured in the icon's own units, before the holder's scale: at a size of 75, the 225
        // become 112.5 in the parent.
        icon.SetTextAnchorPosition(new Vector2(225f, 0f));
        return icon;
    }

    /// <summary>Without rewards the icon hides; for several it shows no amount.</summary>
    public void SetData(CollectIconData data)
    {
        // Kept for OnIconClicked, which passes the whole array to the info box.
        m_rewards = data.Rewards;
        m_iconButton.IsInteractable = m_iconImage.IsPointerTarget = data.EnableClick;
        SceneObject.SetActive(data.Rewards.Length > 0);
        m_iconImage.Sprite = data.Icon;
        m_countText.Enabled = data.Rewards.Length == 1;
        if (data.Rewards is [{ } reward])
            SetCountText(data.IsTime, reward.Amount, reward.Type);
    }

    /// <summary>
    /// A time is formatted as unlimited lives are, whatever its own type. Otherwise 250 of gold
    /// reads "250", and 3 of anything else read "x3".
    /// </summary>
    public void SetCountText(bool isTime, int rewardCount, RewardType rewardType) => m_countText.Text =
        isTime ? RewardExtensions.GetAmountString(rewardCount, RewardType.LivesUnlimited)
        : rewardType == RewardType.Gold ? $"{rewardCount}"
        : $"x{rewardCount}";

    public void SetTextAnchorPosition(Vector2 position) => m_countText.RectTransform.AnchoredPosition = position;

    /// <summary>
    /// For users of pooled icons: a moved amount would otherwise stay moved for whoever rents the
    /// instance next.
    /// </summary>
    public void ResetTextAnchorPosition() => SetTextAnchorPosition(new Vector2(0f, DefaultYAnchorPosition));

    public Transform GetRewardInfoBoxPoint() => m_rewardInfoBoxPoint;

    /// <summary>Pops in, rises out of whatever list it lies in, and fades.</summary>
    public async Promise FadeOut(float scale, float delay, Action? onComplete = null)
    {
        // A mask of the list would cut the icon off as it rises. OnEnabled turns masking on again.
        m_iconImage.IsMasked = m_countText.IsMasked = false;
        RectTransform rect = SceneObject.RectTransform;
        // Measured before the delay, so the goal stays the same even if the icon is moved during
        // the wait.
        Vector2 target = rect.AnchoredPosition + new Vector2(0f, MoveUpAmount);
        rect.LocalScale = Vector3.Zero;
        if (delay > 0f)
            await Promise.Wait(delay);
        m_canvasGroup.Alpha = 1f;
        // The rise is not awaited and overlaps the rest. With the default values, counted from the
        // end of the delay, the pop runs from 0 to 0.25 s, the rise from 0.125 to 0.375 s and the
        // fade from 0.5 to 0.75 s, after which onComplete is called.
        rect.JTAnchoredPos(target, MoveUp.Duration, MoveUp.Ease).SetDelay(MoveUp.StartDelay);
        await rect.JTScale(new Vector3(scale), PopIn.Duration, PopIn.Ease);
        await m_canvasGroup.JTAlpha(0f, Fade.Duration, Fade.Ease).SetDelay(Fade.StartDelay);
        onComplete?.Invoke();
    }

    protected override void OnEnabled()
    {
        m_canvasGroup.Alpha = 1f;
        Transform.LocalScale = Vector3.One;
        m_iconImage.IsMasked = m_countText.IsMasked = true;
    }

    private static CollectIcon Build(SceneObject root) => root.AddComponent<CollectIcon>(icon =>
    {
        // OnEnabled reads these parts, so they have to be assigned in this callback, before the
        // component is first enabled.
        icon.m_canvasGroup = root.AddComponent<CanvasGroup>();
        icon.ShineParent = root.Transform.AddRect("Shine", Vector2.Zero, Vector2.Zero);
        icon.m_iconImage = root.Transform.AddIcon("ui/coin", Size);
        icon.m_iconImage.SceneObject.Name = "Reward";
        icon.m_iconButton = icon.m_iconImage.AsButton();
        icon.m_iconButton.Clicked.Add(icon.OnIconClicked);
        icon.m_countText = root.Transform.AddText("", TextLook.Label, new Vector2(0f, icon.DefaultYAnchorPosition), 200f);
        // Lies 90 units below the icon's centre. The info box hangs from here.
        icon.m_rewardInfoBoxPoint = root.Transform.AddRect("Info point", new Vector2(0f, -0.6f * Size), Vector2.Zero);
    });

    private void OnIconClicked()
    {
        if (m_rewards.Length == 0)
            return;
        Log.Message("Icon clicked! Will show rewards!");
        // The box works with a point of the world, because it lives on a canvas of its own. Toggle
        // decides whether this click opens or closes it.
        DI.Resolve<RewardInfoBox>().Toggle(m_rewards, m_rewardInfoBoxPoint.Position);
    }
}

/// <param name="IsTime">The amount is a number of seconds.</param>
public record struct CollectIconData(Sprite? Icon, bool IsTime, bool EnableClick, Reward[] Rewards);
