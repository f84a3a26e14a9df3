using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The label that rises from a claimed reward and fades.</summary>
public sealed class RewardCollectAnimator : Component
{
    public static readonly PoolTemplate Template = new("pass_label", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<RewardCollectAnimator>(label =>
        {
            label.m_canvasGroup = root.SceneObject.AddComponent<CanvasGroup>(static group => group.BlocksPointer = false);
            label.m_rewardIcon = root.Transform.AddIcon("ui/coin", 100f);
            label.m_countText = root.Transform.AddText("", TextLook.Label, new Vector2(0f, -56f), 170f);
        }), isRect: true);

    private UiImage m_rewardIcon = null!;
    private UiText m_countText = null!;
    private CanvasGroup m_canvasGroup = null!;

    public static event Action<RewardCollectAnimator>? OnRewardAnimationStarted;

    public static async Promise PlayAnimationAsync(Reward reward, Transform rewardItem, Vector3 startOffset, float delay)
    {
        PoolObject rented = Template.RentBelow(rewardItem, scale: 0f);
        RewardCollectAnimator label = (RewardCollectAnimator)rented.CustomReference!;
        Transform at = rented.Transform;
        label.m_rewardIcon.Sprite = RewardService.Instance.GetNonRibbonRewardIcon(reward.Type);
        label.m_countText.Text = CityPassRewardItem.GetAmountText(reward, '+');
        at.LocalPosition = startOffset + new Vector3(0f, 100f, 0f);
        at.Position = at.Position with { Y = Math.Min(at.Position.Y, DI.Resolve<CityPassView>().RewardMaxYPositionIndicator.Position.Y) };
        await Promise.Wait(delay);
        label.m_canvasGroup.Alpha = 1f;
        OnRewardAnimationStarted?.Invoke(label);
        at.JTScale(Vector3.One, 0.2f, JTEase.InQuad);
        at.JTLocalMoveBy(new Vector3(0f, 60f, 0f), 0.5f, JTEase.InQuad).SetDelay(0.125f);
        await label.m_canvasGroup.JTAlpha(0f, 0.3f, JTEase.InQuad).SetDelay(0.4f).ToPromise();
        PrefabPool.TryReturnInstance(rented);
    }
}
