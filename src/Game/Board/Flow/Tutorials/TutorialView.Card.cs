/*
 * Shows and hides the new item card and pops its parts in. ShowIconWithName fills the card and
 * fades it in, DoTutorialBasicAnimation scales the parts up one by one, and HideIconWithName takes
 * the card away, also when the view hides. The pops go through AnimateScale, which the text panel
 * and the skip hint use too, and they share one list so that they can be killed together.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <content>The card that introduces an item.</content>
public sealed partial class TutorialView
{
    private const float NameFontSize = 80f;

    private readonly List<TweenHandle> m_activeScaleAnimationTweens = [];

    [Designer(Min = 0)]
    private float m_scaleAnimationDelayPerItem = 0.2f;

    [Designer(Min = 0)]
    private float m_scaleAnimationDurationPerItem = 0.25f;

    [Designer(Min = 0)]
    private float m_particleScaleDuration = 0.5f;

    [Designer(Min = 0)]
    private float m_particleScaleDelay = 0.6f;

    /// <summary>What the card gives the text's panel; a text that is shown later takes the default again.</summary>
    [Designer]
    public Sprite? IconNameTextBg { get; set; }

    /// <inheritdoc cref="IconNameTextBg"/>
    [Designer]
    public Color IconNameTextColor { get; set; } = TextLook.Brown;

    /// <param name="icon">Without one the card shows the name alone.</param>
    public void ShowIconWithName(Sprite? icon, string itemName, float iconScale, float fontSize)
    {
        (m_iconImage.Sprite, m_iconImage.Enabled) = (icon, icon is not null);
        // The sizes go on the parents, because the pop drives the parts' own scale from 0 to 1. A
        // font size of 40 gives 40 / 80 = 0.5.
        m_iconImage.Transform.Parent!.LocalScale = new Vector3(iconScale);
        m_itemNameText.Transform.Parent!.LocalScale = new Vector3(fontSize / NameFontSize);
        m_itemNameText.Text = itemName;
        // ShowText resets sprite and colour, so this must run after it for the card's look to
        // hold.
        m_textRootImage.Sprite = IconNameTextBg;
        m_tutorialText.Color = IconNameTextColor;
        m_cardRays.SceneObject.SetActive(true);
        m_iconBgParticle.Play();
        m_cardFader.KeepFadeValue(1f, 0.3f);
    }

    public void HideIconWithName()
    {
        // The rays being active is the sign that the card is shown.
        if (!m_cardRays.SceneObject.ActiveSelf)
            return;
        m_iconBgParticle.Stop();
        m_iconBgParticle.Clear();
        m_cardRays.SceneObject.SetActive(false);
        m_cardFader.FadeOut();
    }

    /// <summary>Lets the parts of the card pop in one after the other.</summary>
    public void DoTutorialBasicAnimation()
    {
        KillPops();
        AnimateScale(m_cardRays, m_particleScaleDuration, m_particleScaleDelay, 1f);
        // With the default step of 0.2 s the name starts at 0.2 s and the skip label, the fifth
        // part, at 1 s.
        Transform[] parts = [m_itemNameText.Transform, m_newItemUnlockedText, m_iconImage.Transform, m_textRootImage.Transform, m_skipLabel];
        for (int i = 0; i < parts.Length; i++)
            AnimateScale(parts[i], m_scaleAnimationDurationPerItem, (i + 1) * m_scaleAnimationDelayPerItem, 1f);
    }

    public void AnimateScale(Transform transform, float duration, float delay, float scale)
    {
        m_activeScaleAnimationTweens.RemoveAll(static tween => !tween.IsValid);
        // Zero at once, so the part stays unseen through the delay.
        transform.LocalScale = Vector3.Zero;
        m_activeScaleAnimationTweens.Add(transform.JTScale(new Vector3(scale), duration, JTEase.OutBack).SetDelay(delay));
    }

    private void KillPops()
    {
        m_activeScaleAnimationTweens.ForEach(static tween => tween.Kill());
        m_activeScaleAnimationTweens.Clear();
    }
}
