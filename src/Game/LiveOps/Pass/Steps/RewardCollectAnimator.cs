/*
 * Animates the label that shows a claimed amount, from its start beside the item until it has
 * faded. SetData must run first on a rented instance: it sets the parent and the texts and stores
 * the offset, delay and pool object that PlayAnimationAsync reads. PlayAnimationAsync then places
 * the label, waits, plays its tweens, returns the instance to the pool and clears what SetData
 * stored.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The label that rises from a claimed reward and fades.</summary>
public sealed class RewardCollectAnimator : Component
{
    /// <summary>
    /// Builds the parts once per instance and leaves the component in CustomReference, where a
    /// renter finds it without a search.
    /// </summary>
    public static readonly PoolTemplate Template = new("pass_label", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<RewardCollectAnimator>(label =>
        {
            // The rows below would cover what starts at the top of the list.
            root.SceneObject.AddComponent<Canvas>(static canvas => canvas.SortApart(GameLayers.MainCanvas, CanvasOrder.EventPage + 1));
            // Taps pass through the label to the rows beneath it.
            label.m_canvasGroup = root.SceneObject.AddComponent<CanvasGroup>(static group => group.BlocksPointer = false);
            label.m_rewardIcon = root.Transform.AddIcon("ui/coin", 100f);
            label.m_countText = root.Transform.AddText("", TextLook.Label, new Vector2(0f, -56f), 170f);
        }), isRect: true);

    private readonly CityPassLabelSettings m_settings = EngineHost.Current.Assets.Get<CityPassLabelSettings>("pass/label");

    private UiImage m_rewardIcon = null!;
    private UiText m_countText = null!;
    private CanvasGroup m_canvasGroup = null!;
    private PoolObject? m_poolObject;
    private Vector3 m_startOffset;
    private float m_startDelay;

    public static event Action<RewardCollectAnimator>? OnRewardAnimationStarted;

    public void SetData(Reward reward, PoolObject? poolObject, CityPassRewardItem rewardItem, Vector3 startOffset, float delay)
    {
        // Beside the item, which fades once it is claimed.
        Transform.SetParent(rewardItem.Transform.Parent, keepWorldPlace: false);
        m_poolObject = poolObject;
        m_startOffset = startOffset;
        m_startDelay = delay;
        m_rewardIcon.Sprite = RewardService.Instance.GetNonRibbonRewardIcon(reward.Type);
        m_countText.Text = CityPassRewardItem.GetAmountText(reward, '+');
        SceneObject.SetActive(true);
    }

    /// <summary>The label goes back to its pool at the end.</summary>
    public async Promise PlayAnimationAsync()
    {
        Transform at = Transform;
        (at.LocalScale, at.LocalPosition) = (Vector3.Zero, m_startOffset + new Vector3(0f, m_settings.StartYPosition, 0f));
        // Only ever lowers the label: with the indicator at 7, a start at 9 becomes 7 and a start
        // at 5 stays.
        at.Position = at.Position with { Y = Math.Min(at.Position.Y, DI.Resolve<CityPassView>().RewardMaxYPositionIndicator.Position.Y) };
        await Promise.Wait(m_startDelay);
        // The last play of a pooled label ended at alpha 0.
        m_canvasGroup.Alpha = 1f;
        OnRewardAnimationStarted?.Invoke(this);
        // The tweens overlap, and the slowest one, its delay included, decides when the label may
        // go back.
        await Promise.WhenAll(
            at.JTScale(Vector3.One, m_settings.ScaleDuration, m_settings.ScaleEase).ToPromise(),
            at.JTLocalMoveBy(new Vector3(0f, m_settings.MoveAmount, 0f), m_settings.MoveDuration, m_settings.MoveEase)
                .SetDelay(m_settings.MoveStartDelay).ToPromise(),
            m_canvasGroup.JTAlpha(0f, m_settings.FadeDuration, m_settings.FadeEase).SetDelay(m_settings.FadeStartDelay).ToPromise());
        PrefabPool.TryReturnInstance(m_poolObject);
        m_poolObject = null;
        ResetValues();
    }

    public void ResetValues() => (m_startOffset, m_startDelay) = (Vector3.Zero, 0f);
}
