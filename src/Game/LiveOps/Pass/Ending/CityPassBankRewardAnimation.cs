/*
 * Presents the gold of a full pass bank on a canvas of its own and pays it after a tap.
 * PlayAnimation is the whole course: fade in, chest, counted amount, tap hint, tap, fade out,
 * payment. Each stage is awaited before the next, and the durations come from
 * CityPassPayoutSettings. Hide is the resting state that the course relies on at its start and
 * restores before the gold flies.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Shows a full bank over the whole view and pays it on a tap.</summary>
public sealed class CityPassBankRewardAnimation : Component
{
    private readonly CityPassPayoutSettings m_settings = EngineHost.Current.Assets.Get<CityPassPayoutSettings>("pass/payout");

    private Canvas m_canvas = null!;
    private CanvasGroup m_fadeGroup = null!;
    private Transform m_container = null!;
    /// <summary>
    /// The ribbon around the title, not the text itself, so that both scale and hide together.
    /// </summary>
    private Transform m_titleText = null!;
    private Transform m_rewardChest = null!;
    private Transform m_tapToClaim = null!;
    private UiText m_rewardAmountText = null!;
    private ParticleImage m_rewardChestBgVfx = null!;

    public static CityPassBankRewardAnimation Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pass bank reward", CanvasOrder.Rewards);
        RectTransform container = canvas.Transform.AddArea("Container");
        container.AddStage();
        RectTransform chest = container.AddArea("Chest");
        chest.AddRays(1000f, new Vector2(0f, 60f));
        chest.AddIcon("ui/bank", 520f, new Vector2(0f, 60f));
        return canvas.SceneObject.AddComponent<CityPassBankRewardAnimation>(show =>
        {
            show.m_canvas = canvas;
            show.m_container = container;
            show.m_rewardChest = chest;
            show.m_fadeGroup = container.SceneObject.AddComponent<CanvasGroup>();
            show.m_rewardChestBgVfx = container.AddParticles("effects/confetti");
            show.m_titleText = container.AddRibbon("Bank Full!", Hue.Violet, new Vector2(0f, 560f)).Transform.Parent!;
            show.m_rewardAmountText = container.AddText("", TextLook.Title.Sized(130f), new Vector2(0f, -300f), 600f);
            show.m_tapToClaim = container.AddText("Tap to claim", TextLook.Label.Sized(58f), new Vector2(0f, -790f)).Transform;
        });
    }

    /// <summary>
    /// Returns the parts to full scale as well as hiding them, because the fade out leaves them at
    /// zero. The title needs this most: it is switched on without a pop and would stay invisible on
    /// a second run. The canvas itself is left as it is.
    /// </summary>
    public void Hide()
    {
        m_fadeGroup.Alpha = 0f;
        m_rewardAmountText.Text = "";
        foreach (Transform part in (Transform[])[m_container, m_rewardChest, m_tapToClaim, m_titleText, m_rewardAmountText.Transform])
        {
            part.SceneObject.SetActive(false);
            part.LocalScale = Vector3.One;
        }
    }

    /// <summary>Ends when the gold has landed in its counter.</summary>
    public async Promise PlayAnimation()
    {
        // Needs an active event. The amount is read once, so the number shown and the gold granted
        // are the same.
        int amount = CityPassManager.Instance.ActiveEvent!.BankRewardAmount;
        using ScreenHold hold = new ScreenHold().BlockInput();
        // Not visible yet, since its container is still off; it appears with the fade in.
        m_titleText.SceneObject.SetActive(true);
        await Promise.Wait(m_settings.AnimationStartDelay);
        await PlayFadeInAnimation();
        await PlayChestAnimation();
        await PlayRewardAnimation(amount);
        await PlayTapToClaimAnimation();
        await ListenForClickAndClaim();
        await PlayHideAnimation();
        // Clears the parts before the gold flies, while the canvas stays enabled until it has
        // landed.
        Hide();

        // The gold is granted inside the call, so the mark takes it to the disk.
        Promise flight = DI.Resolve<MainRewardController>().PlayAnimation(new Reward(RewardType.Gold, amount), null).Preserve();
        // Set once the grant has been made and before the flight is awaited, so an interrupted
        // flight does not leave a paid bank marked as unpaid.
        CityPassSavedData.BankPaid = true;
        await flight;
        m_canvas.Enabled = false;
    }

    protected override void OnCreated()
    {
        // Lets other code resolve this show while it exists; OnDestroyed takes the binding back.
        DI.Bind(this);
        Hide();
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassBankRewardAnimation>();

    private static Promise ListenForClickAndClaim() => UtilityFunctions.WaitForTap();

    private static Promise PopIn(Transform part, float duration, JTEase ease)
    {
        // Scaled to nothing before it is switched on, so the part does not flash at full size for
        // a moment.
        part.LocalScale = Vector3.Zero;
        part.SceneObject.SetActive(true);
        return part.JTScale(Vector3.One, duration, ease).ToPromise();
    }

    private Promise PlayFadeInAnimation()
    {
        // The group's alpha is still 0 from Hide, so switching on the container and the canvas
        // shows nothing until the tween raises it.
        m_container.SceneObject.SetActive(true);
        m_canvas.Enabled = true;
        return m_fadeGroup.JTAlpha(1f, m_settings.FadeDuration, m_settings.FadeEase).ToPromise();
    }

    private async Promise PlayChestAnimation()
    {
        Kit.Play("rewards/appear");
        await PopIn(m_rewardChest, m_settings.RewardChestScaleDuration, m_settings.RewardChestScaleEase);
        // The confetti waits until the chest has reached its full size.
        m_rewardChestBgVfx.Play();
    }

    private async Promise PlayRewardAnimation(int amount)
    {
        await PopIn(m_rewardAmountText.Transform, m_settings.RewardChestScaleDuration, m_settings.RewardChestScaleEase);
        Kit.Play("rewards/coins");
        await JobTweenExt.JTInteger(
            0, amount, m_settings.RewardAmountAnimationDuration, m_settings.RewardAmountAnimationEase,
            coins => m_rewardAmountText.SetText(coins));
        // Sets the exact amount at the end, whatever value the count last reported.
        m_rewardAmountText.SetText(amount);
    }

    private Promise PlayTapToClaimAnimation() => PopIn(m_tapToClaim, m_settings.TapToClaimScaleDuration, m_settings.TapToClaimScaleEase);

    private Promise PlayHideAnimation()
    {
        (float seconds, JTEase ease) = (m_settings.HideDuration, m_settings.HideEase);
        // These tweens are not awaited; the fade outlasts them. With 0.4 seconds the chest ends at
        // 0.45, the tap hint at 0.5 and the fade at 0.6. A longer delay here could let a tween run
        // on after Hide has reset the scales.
        m_titleText.JTScale(Vector3.Zero, seconds, ease);
        m_rewardChest.JTScale(Vector3.Zero, seconds, ease).SetDelay(seconds * 0.125f);
        m_rewardAmountText.Transform.JTScale(Vector3.Zero, seconds, ease);
        m_tapToClaim.JTScale(Vector3.Zero, seconds, ease).SetDelay(seconds * 0.25f);
        return m_fadeGroup.JTAlpha(0f, seconds * 1.5f, ease).ToPromise();
    }
}
