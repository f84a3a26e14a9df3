/*
 * Presents the enabled benefits one after another, each held until a tap, and after a last tap
 * sends them all to their icons in the top bar. Show starts a chain that runs through PlayAsync,
 * PlayRewardSequenceAsync and HideAnimatedAsync, and ends in Hide and the premium unlock animation
 * of the CityPassView. Input is blocked from Show to Hide. Hide also puts scales, alpha and
 * pictures back to the state from which the next Show starts, which is why OnCreated calls it too.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Presents what a running pass gives besides its rewards, flies it to the top bar and unlocks the premium column.</summary>
public sealed class CityPassPremiumRewardSequencePlayer : Component
{
    private const float SecondsAfterFlights = 0.3f;

    private readonly CityPassBenefitSettings m_settings = EngineHost.Current.Assets.Get<CityPassBenefitSettings>("pass/benefits");

    private Canvas m_canvas = null!;
    private SceneObject m_root = null!;
    private GraphicAlphaAnimation m_bgFadeAnimation = null!;
    private Transform m_headerText = null!;
    private Transform m_infoTextTransform = null!;
    private Transform m_tapToContinueText = null!;
    private Transform m_tapToClaimText = null!;
    private UiText m_rewardDescriptionText = null!;
    /// <summary>
    /// The latest fade of the description, kept so that the next one can stop it.
    /// </summary>
    private TweenHandle m_descriptionFade;
    private Benefit[] m_premiumRewards = [];

    /// <summary>
    /// True from Show until Hide, the start delay included. CityPassTutorial reads it to decide
    /// whether to unblock the input itself or leave that to Hide.
    /// </summary>
    public bool IsShown => m_root.ActiveSelf;

    /// <summary>
    /// Both the presentation and the flights go through this, so a disabled benefit neither appears
    /// nor is granted, although its picture exists.
    /// </summary>
    private IEnumerable<Benefit> Presented => m_premiumRewards.Where(static benefit => !benefit.Data.IsDisabled);

    public static CityPassPremiumRewardSequencePlayer Add(Transform parent, TopBar bar)
    {
        Canvas canvas = parent.AddScreen("Pass benefits", CanvasOrder.Rewards);
        RectTransform root = canvas.Transform.AddArea("Root");

        // It catches the taps also while it can't be seen, so none reaches the home screen.
        UiImage backdrop = root.AddStage();
        return canvas.SceneObject.AddComponent<CityPassPremiumRewardSequencePlayer>(player =>
        {
            player.m_canvas = canvas;
            player.m_root = root.SceneObject;
            player.m_bgFadeAnimation = canvas.SceneObject.AddComponent<GraphicAlphaAnimation>(fade =>
            {
                fade.Target = backdrop;
                fade.SetIn(1f, 0.3f, JTEase.OutQuad);
                fade.SetOut(0f, 0.4f, JTEase.InQuad);
            });
            player.m_headerText = root.AddRibbon("Pass Benefits", Hue.Violet, new Vector2(0f, 660f)).Transform.Parent!;
            player.m_infoTextTransform = root.AddText("Yours until the season ends", TextLook.Label, new Vector2(0f, 510f)).Transform;
            player.m_rewardDescriptionText = root.AddText("", TextLook.Title.Sized(64f), new Vector2(0f, -400f), 1000f);
            player.m_tapToContinueText = root.AddText("Tap to continue", TextLook.Label.Sized(58f), new Vector2(0f, -790f)).Transform;
            player.m_tapToClaimText = root.AddText("Tap to claim", TextLook.Label.Sized(58f), new Vector2(0f, -790f)).Transform;
            ParticleImage burst = root.AddParticles("rewards/burst", scale: 1.5f);
            // Joins each benefit with its picture and its icon once, so the flights need no
            // further lookup.
            player.m_premiumRewards = Array.ConvertAll(player.m_settings.PremiumRewards, data =>
                new Benefit(data, CityPassPremiumReward.Add(root, data.Picture, burst), FindIcon(bar, data.RewardType)));
        });
    }

    public static Promise WaitForMouseClickAsync() => UtilityFunctions.WaitForTap();

    public void Show()
    {
        m_root.SetActive(true);
        m_canvas.Enabled = true;
        m_bgFadeAnimation.AnimateIn();
        // Paired with the UnblockInput in Hide, which relies on the canvas enabled above.
        GlobalInputBlocker.Instance.BlockInput();
        PlayAsync(m_settings.StartDelay).Forget();
    }

    public void Hide()
    {
        // An enabled canvas means that Show has blocked the input. Without the test, a Hide with
        // nothing shown would give back a block that it never took.
        if (m_canvas.Enabled)
            GlobalInputBlocker.Instance.UnblockInput();
        m_canvas.Enabled = false;
        m_root.SetActive(false);
        m_headerText.SceneObject.SetActive(false);
        m_tapToContinueText.SceneObject.SetActive(false);
        m_tapToClaimText.SceneObject.SetActive(false);
        // The header is only switched on and never grows, so the shrinking in HideAnimatedAsync
        // has to be undone here. The other texts start from zero because PlayAsync and
        // PlayRewardSequenceAsync scale them up.
        m_headerText.LocalScale = Vector3.One;
        m_infoTextTransform.LocalScale = m_tapToContinueText.LocalScale = m_tapToClaimText.LocalScale = Vector3.Zero;
        m_rewardDescriptionText.Color = Color.White.WithAlpha(0f);
        Array.ForEach(m_premiumRewards, static benefit => benefit.PremiumReward.ResetAnimation());
    }

    public async Promise PlayAsync(float startDelay)
    {
        await Promise.Wait(startDelay);
        m_headerText.SceneObject.SetActive(true);
        // These two tweens aren't awaited, so the first benefit may appear while the texts still
        // grow. Both use the same delay and so start together.
        m_infoTextTransform.JTScale(Vector3.One, m_settings.InfoTextScaleUpDuration, m_settings.InfoTextScaleUpEase).SetDelay(m_settings.InfoTextScaleUpDelay);
        m_tapToContinueText.SceneObject.SetActive(true);
        m_tapToContinueText.JTScale(Vector3.One, m_settings.TapToTextScaleDuration, m_settings.TapToTextScaleEase).SetDelay(m_settings.InfoTextScaleUpDelay);
        await PlayRewardSequenceAsync();
    }

    public async Promise PlayRewardSequenceAsync()
    {
        await Promise.Wait(m_settings.RewardSequenceStartDelay);
        foreach ((CityPassPremiumRewardData data, CityPassPremiumReward picture, _) in Presented)
        {
            m_rewardDescriptionText.Text = data.RewardDescription;
            FadeDescription(1f, m_settings.RewardDescriptionFadeInDelay);
            await picture.PlaySpawnAnimation(data.StartPoint);
            // Listens only once the picture has grown, so a tap during the spawn doesn't skip it.
            await WaitForMouseClickAsync();
            // A benefit that stays in place keeps its description until the next one replaces it
            // or HideAnimatedAsync fades it.
            if (!data.ShouldPlayMoveToTargetAnimation)
                continue;
            FadeDescription(0f);
            await picture.PlayMoveToTargetAnimation(data.TargetPoint);
        }

        // Both prompts stand at the same place, so this one must be gone before the other grows.
        // With no enabled benefit, the sequence comes straight here.
        await m_tapToContinueText.JTScale(Vector3.Zero, m_settings.TapToTextScaleDuration, JTEase.InBack);
        m_tapToClaimText.SceneObject.SetActive(true);
        await m_tapToClaimText.JTScale(Vector3.One, m_settings.TapToTextScaleDuration, JTEase.OutBack);
        await WaitForMouseClickAsync();
        await HideAnimatedAsync();
    }

    public async Promise HideAnimatedAsync()
    {
        m_headerText.JTScale(Vector3.Zero, m_settings.InfoTextScaleUpDuration, JTEase.InBack);
        m_infoTextTransform.JTScale(Vector3.Zero, m_settings.InfoTextScaleUpDuration, JTEase.InBack);
        FadeDescription(0f);
        await m_tapToClaimText.JTScale(Vector3.Zero, m_settings.TapToTextScaleDuration, JTEase.InBack);
        m_bgFadeAnimation.AnimateOut();

        List<Promise> flights = [];
        foreach (Benefit benefit in Presented)
        {
            // Flights overlap: with a delay of 0.2 s, three start at 0, 0.2 and 0.4 s. Each
            // promise is preserved because it is awaited only after the loop, when its flight may
            // have ended.
            flights.Add(benefit.PremiumReward.MoveToTarget(benefit.IconAnimator, benefit.Data.RewardType).Preserve());
            await Promise.Wait(m_settings.FinalRewardAnimationDelayBetweenRewards);
        }

        await Promise.WhenAll(flights);
        await Promise.Wait(SecondsAfterFlights);
        // Resets the screen and gives the input back before the unlock animation starts.
        Hide();
        DI.Resolve<CityPassView>().PlayPremiumUnlockAnimation().Forget();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        // Must come before Hide, which would otherwise take the new canvas for a running show and
        // unblock input that was never blocked.
        m_canvas.Enabled = false;
        Hide();
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassPremiumRewardSequencePlayer>();

    private static IconAnimator FindIcon(TopBar bar, PremiumPassRewardType type)
    {
        // Only shields and lives have a counter of their own here. TeamGift and GoldenFrame fly to
        // the gold icon. The chosen icon must carry an IconAnimator, as the flight uses it without
        // a check.
        Pill counter = type switch
        {
            PremiumPassRewardType.Shield => bar.Shields,
            PremiumPassRewardType.Lives => bar.Lives,
            _ => bar.Gold,
        };
        return counter.Icon.SceneObject.GetComponent<IconAnimator>()!;
    }

    private void FadeDescription(float alpha, float delay = 0f)
    {
        // A fade-in may still be waiting out its delay when the fade-out is asked for, and would
        // bring the text back afterwards.
        m_descriptionFade.Kill();
        m_descriptionFade = m_rewardDescriptionText
            .JTAlpha(alpha, m_settings.RewardDescriptionFadeInDuration, m_settings.RewardDescriptionFadeInEase).SetDelay(delay);
    }

    private sealed record Benefit(CityPassPremiumRewardData Data, CityPassPremiumReward PremiumReward, IconAnimator IconAnimator);
}
