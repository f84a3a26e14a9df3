/*
 * Moves, turns, scales and fades the parts of the card with tweens. Movements started through Run
 * are stored by Motion, so a new one kills its predecessor of the same kind while other kinds play
 * on beside it. Instant variants stop the running tween and write the end value themselves.
 * ResetAllVisuals kills what is stored and restores the resting look, which OnEnabled needs when a
 * card is used again. ShowUpperFace picks the visible face from the card's rotation, during a turn
 * as well as after it.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

// Each movement takes over from a running one of its kind.
public sealed partial class AnimatedAttackButton
{
    /// <summary>
    /// Side of the target image at rest: Add builds it with this size and ResetAllVisuals returns
    /// to it.
    /// </summary>
    private const float SmallTarget = 160f;
    /// <summary>
    /// Side of the grown target image, and of the button's rect in Add, so the grown image just
    /// fills the area that takes the tap.
    /// </summary>
    private const float LargeTarget = 268.65f;

    /// <summary>
    /// Half a turn about the vertical axis. The back is built with the same rotation, so turning
    /// the card by it brings the back round to face the player upright.
    /// </summary>
    private static readonly Quaternion s_turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);

    /// <summary>
    /// The latest tween of each kind. A finished handle stays here until it is replaced or the card
    /// is reset.
    /// </summary>
    private readonly Dictionary<Motion, TweenHandle> m_tweens = [];

    [Designer]
    private float m_scaleInDuration = 0.3f;

    [Designer]
    private JTEase m_scaleInEase = JTEase.OutBack;

    [Designer]
    private float m_scaleOutDuration = 0.3f;

    [Designer]
    private JTEase m_scaleOutEase = JTEase.InBack;

    [Designer]
    private float m_rotationDuration = 0.5f;

    [Designer]
    private JTEase m_rotationEase = JTEase.Linear;

    /// <summary>
    /// Also times the icon's fade and the target's resizing, so these keep pace with the
    /// background.
    /// </summary>
    [Designer]
    private float m_bgFadeDuration = 0.5f;

    [Designer]
    private JTEase m_bgFadeEase = JTEase.Linear;

    /// <summary>
    /// Also times the rise in PlayMoveAndFadeAnimation.
    /// </summary>
    [Designer]
    private float m_moveDuration = 0.5f;

    [Designer]
    private JTEase m_moveEase = JTEase.Linear;

    [Designer]
    private float m_multiplierTextScaleTarget = 1.1f;

    /// <summary>
    /// Lasts for one leg of a pop; up and down together take twice as long, 0.2 s with the default.
    /// </summary>
    [Designer]
    private float m_multiplierTextScaleDuration = 0.1f;

    [Designer]
    private JTEase m_multiplierTextScaleEase = JTEase.Linear;

    [Designer]
    private float m_rewardCollectScaleDuration = 0.45f;

    [Designer]
    private JTEase m_rewardCollectScaleEase = JTEase.OutBack;

    [Designer]
    private float m_rewardCollectMoveStartDelay = 0.3f;

    [Designer]
    private float m_yMoveDistance = 186f;

    [Designer]
    private float m_rewardCollectFadeDuration = 0.4f;

    [Designer]
    private JTEase m_rewardCollectFadeEase = JTEase.Linear;

    /// <summary>
    /// Kinds of movement that exclude each other. ScaleIn, ScaleOut and ScaleOutSelf share Scale,
    /// although the last works on another transform.
    /// </summary>
    private enum Motion
    {
        Turn,
        Scale,
        BgFade,
        RewardFade,
        IconFade,
        Move,
        TextPop,
        IconPop,
        Resize,
    }

    /// <returns>The card's growing.</returns>
    public TweenHandle Show()
    {
        Rotate(isFront: true, isInstant: true).Forget();
        FadeBgIn(startFromZero: false, isInstant: false).Forget();
        return ScaleIn(isInstant: false);
    }

    /// <summary>
    /// The animated form starts from zero, whatever size the faces have. The instant form has
    /// nothing to wait for and returns a default handle.
    /// </summary>
    public TweenHandle ScaleIn(bool isInstant)
    {
        Stop(Motion.Scale);
        m_scaleParent.LocalScale = isInstant ? Vector3.One : Vector3.Zero;
        return isInstant ? default : Run(Motion.Scale, m_scaleParent.JTScale(Vector3.One, m_scaleInDuration, m_scaleInEase));
    }

    public TweenHandle ScaleOut(float delay) => Shrink(m_scaleParent, delay);

    [PublicAPI]
    public async Promise ScaleInAsync() => await ScaleIn(isInstant: false);

    [PublicAPI]
    public async Promise ScaleOutAsync(float delay) => await ScaleOut(delay);

    /// <summary>
    /// Shrinks the card's own transform, not the faces inside it. ScaleIn does not touch that
    /// scale; in this class ResetAllVisuals sets it back to one.
    /// </summary>
    public TweenHandle ScaleOutSelf(float delay) => Shrink(Transform, delay);

    public async Promise Rotate(bool isFront, bool isInstant)
    {
        Stop(Motion.Turn);
        Quaternion rotation = isFront ? Quaternion.Identity : s_turned;
        if (isInstant)
            Transform.LocalRotation = rotation;
        else
            await Run(Motion.Turn, Transform.JTLocalRotate(rotation, m_rotationDuration, m_rotationEase));
        // Sets the face at once after an instant turn, without waiting for the next late update.
        ShowUpperFace();
    }

    public Promise FadeBgIn(bool startFromZero, bool isInstant) => Fade(Motion.BgFade, m_bgCanvasGroup, 1f, startFromZero, isInstant ? 0f : m_bgFadeDuration);

    public Promise FadeBgOut(bool startFromOne, bool isInstant) => Fade(Motion.BgFade, m_bgCanvasGroup, 0f, startFromOne, isInstant ? 0f : m_bgFadeDuration);

    public Promise FadeRewardIn(bool startFromZero, bool isInstant) =>
        Fade(Motion.RewardFade, m_rewardCanvasGroup, 1f, startFromZero, isInstant ? 0f : m_rewardCollectFadeDuration);

    public Promise FadeRewardOut(bool startFromOne, bool isInstant) =>
        Fade(Motion.RewardFade, m_rewardCanvasGroup, 0f, startFromOne, isInstant ? 0f : m_rewardCollectFadeDuration);

    public void FadeIconIn(bool isInstant) => FadeIcon(Color.White, isInstant);

    [PublicAPI]
    public void FadeIconOut(bool isInstant) => FadeIcon(Color.Clear, isInstant);

    [PublicAPI]
    public async Promise MoveToCenter() => await Run(Motion.Move, SceneObject.RectTransform.JTAnchoredPos(Vector2.Zero, m_moveDuration, m_moveEase));

    [PublicAPI]
    public async Promise MoveTo(Vector3 position) => await Run(Motion.Move, Transform.JTMove(position, m_moveDuration, m_moveEase));

    public void SetPosition(Vector3 position)
    {
        // A move still running would overwrite the position set below.
        Stop(Motion.Move);
        Transform.Position = position;
    }

    public Promise ScaleUpAttackButtonVisual(bool isInstant) => Resize(LargeTarget, isInstant);

    [PublicAPI]
    public Promise ScaleDownAttackButtonVisual(bool isInstant) => Resize(SmallTarget, isInstant);

    /// <summary>The icon pops, and changes at the peak.</summary>
    public Promise PlayRewardScale(Sprite icon) => Pop(Motion.IconPop, m_rewardIconImage.Transform, () => m_rewardIconImage.Sprite = icon);

    public async Promise UpdateChestVisuals(int multiplier, bool isInstant)
    {
        // Chest sprites are counted from zero: multiplier 1 asks for sprite 0, multiplier 3 for
        // sprite 2.
        Sprite chest = AttackUIManager.GetChestSprite(multiplier - 1);
        if (isInstant)
            m_rewardIconImage.Sprite = chest;
        else
            await PlayRewardScale(chest);
    }

    /// <summary>
    /// The caller has already multiplied the amount; the multiplier only selects the sprite. Icon
    /// and text pop side by side under separate kinds, and the returned promise follows the text
    /// alone.
    /// </summary>
    public Promise ScaleMultiplierText(int rewardAmount, int multiplier, RewardType rewardType)
    {
        PlayRewardScale(AttackUIManager.GetRewardSprite(rewardType, multiplier)).Forget();
        return Pop(Motion.TextPop, m_rewardAmountText.Transform, () => m_rewardAmountText.Text = RewardExtensions.GetAmountString(rewardAmount, rewardType));
    }

    /// <summary>The reward swells, rises and fades.</summary>
    [PublicAPI]
    public async Promise PlayMoveAndFadeAnimation()
    {
        // Makes the reward fully visible and stops an earlier fade, so the fade-out below can
        // start from the current alpha.
        FadeRewardIn(startFromZero: false, isInstant: true).Forget();
        Transform.JTScale(new Vector3(1.1f), m_rewardCollectScaleDuration, m_rewardCollectScaleEase);
        // With the defaults the rise starts at 0.3 s, while the swelling still runs until 0.45 s.
        // The fade starts together with the rise and ends at 0.7 s; only then do the faces shrink.
        await Promise.Wait(m_rewardCollectMoveStartDelay);
        RectTransform rect = SceneObject.RectTransform;
        rect.JTAnchoredPosY(rect.AnchoredPosition.Y + m_yMoveDistance, m_moveDuration, m_moveEase);
        await FadeRewardOut(startFromOne: false, isInstant: false);
        ScaleOut(0f);
    }

    /// <summary>
    /// Kills the stored tweens before writing any value, since a live one would overwrite the
    /// resting state on its next step. It also drops the shield mark, so SetShield must come after
    /// the card is switched on.
    /// </summary>
    public void ResetAllVisuals()
    {
        foreach (TweenHandle tween in m_tweens.Values)
            tween.Kill();
        m_tweens.Clear();
        FadeIconIn(isInstant: true);
        Transform.LocalScale = m_scaleParent.LocalScale = m_rewardIconImage.Transform.LocalScale = m_rewardAmountText.Transform.LocalScale = Vector3.One;
        Transform.LocalRotation = Quaternion.Identity;
        m_bgCanvasGroup.Alpha = m_rewardCanvasGroup.Alpha = 1f;
        m_attackButtonVisual.RectTransform.SizeDelta = new Vector2(SmallTarget);
        m_rewardAmountText.Enabled = true;
        m_isFrontFaceClicked = false;
        IsShieldNoTutorial = false;
        UpdateAttackButtonColor(false);
    }

    private void ShowUpperFace()
    {
        // Follows the card's forward axis: unturned gives Z = 1 and shows the front, a half turn
        // gives Z = -1 and shows the back. The faces swap as the turn passes its quarter point,
        // when the card is edge-on.
        bool isFront = Vector3.Transform(Vector3.UnitZ, Transform.LocalRotation).Z >= 0f;
        m_front.SetActive(isFront);
        Button.SceneObject.SetActive(!isFront);
    }

    private TweenHandle Shrink(Transform part, float delay) =>
        Run(Motion.Scale, part.JTScale(Vector3.Zero, m_scaleOutDuration, m_scaleOutEase).SetDelay(delay));

    /// <summary>
    /// A start from the opposite end is 1 - alpha: fading in to 1 begins at 0, fading out to 0
    /// begins at 1. Otherwise the fade continues from the present alpha, so an interrupted one does
    /// not jump. Zero seconds writes the end value without a tween.
    /// </summary>
    private async Promise Fade(Motion motion, CanvasGroup group, float alpha, bool fromOpposite, float seconds)
    {
        Stop(motion);
        if (fromOpposite)
            group.Alpha = 1f - alpha;
        if (seconds > 0f)
            await Run(motion, group.JTAlpha(alpha, seconds, motion == Motion.BgFade ? m_bgFadeEase : m_rewardCollectFadeEase));
        else
            group.Alpha = alpha;
    }

    private void FadeIcon(Color color, bool isInstant)
    {
        Stop(Motion.IconFade);
        if (isInstant)
            m_rewardIconImage.Color = color;
        else
            Run(Motion.IconFade, m_rewardIconImage.JTAlpha(color.A, m_bgFadeDuration, m_bgFadeEase));
    }

    private async Promise Resize(float size, bool isInstant)
    {
        Stop(Motion.Resize);
        if (isInstant)
            m_attackButtonVisual.RectTransform.SizeDelta = new Vector2(size);
        else
            await Run(Motion.Resize, m_attackButtonVisual.RectTransform.JTSizeDelta(new Vector2(size), m_bgFadeDuration, m_bgFadeEase));
    }

    /// <summary>
    /// Grows the part, runs atPeak at full size, then returns it to one. The new content thus
    /// appears while the part is largest.
    /// </summary>
    private async Promise Pop(Motion motion, Transform part, Action atPeak)
    {
        await Run(motion, part.JTScale(new Vector3(m_multiplierTextScaleTarget), m_multiplierTextScaleDuration, m_multiplierTextScaleEase));
        atPeak();
        await Run(motion, part.JTScale(Vector3.One, m_multiplierTextScaleDuration, m_multiplierTextScaleEase));
    }

    private void Stop(Motion motion) => m_tweens.GetValueOrDefault(motion).Kill();

    /// <summary>
    /// The new tween already exists when this is entered, being an argument; the old one is killed
    /// before the new one takes its place.
    /// </summary>
    private TweenHandle Run(Motion motion, TweenHandle tween)
    {
        Stop(motion);
        return m_tweens[motion] = tween;
    }
}
