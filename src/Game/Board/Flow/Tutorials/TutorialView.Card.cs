using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <content>The card that introduces an item.</content>
public sealed partial class TutorialView
{
    private const float PopSeconds = 0.25f;
    private const float PopStaggerSeconds = 0.2f;
    private const float RaysPopSeconds = 0.5f;
    private const float NameFontSize = 80f;

    private readonly List<TweenHandle> m_activeScaleAnimationTweens = [];

    /// <param name="icon">Without one the card shows the name alone.</param>
    public void ShowIconWithName(Sprite? icon, string itemName, float iconScale, float fontSize)
    {
        (m_iconImage.Sprite, m_iconImage.Enabled) = (icon, icon is not null);
        m_iconImage.Transform.Parent!.LocalScale = new Vector3(iconScale);
        m_itemNameText.Transform.Parent!.LocalScale = new Vector3(fontSize / NameFontSize);
        m_itemNameText.Text = itemName;
        m_cardRays.SceneObject.SetActive(true);
        m_cardFader.KeepFadeValue(1f, 0.3f);
    }

    public void HideIconWithName()
    {
        if (!m_cardRays.SceneObject.ActiveSelf)
            return;
        m_cardRays.SceneObject.SetActive(false);
        m_cardFader.FadeOut();
    }

    /// <summary>Lets the parts of the card pop in one after the other.</summary>
    public void DoTutorialBasicAnimation()
    {
        KillPops();
        AnimateScale(m_cardRays, RaysPopSeconds, 3f * PopStaggerSeconds, 1f);
        Transform[] parts = [m_itemNameText.Transform, m_newItemUnlockedText, m_iconImage.Transform, m_textRootImage.Transform, m_skipLabel];
        for (int i = 0; i < parts.Length; i++)
            AnimateScale(parts[i], PopSeconds, (i + 1) * PopStaggerSeconds, 1f);
    }

    public void AnimateScale(Transform transform, float duration, float delay, float scale)
    {
        m_activeScaleAnimationTweens.RemoveAll(static tween => !tween.IsValid);
        transform.LocalScale = Vector3.Zero;
        m_activeScaleAnimationTweens.Add(transform.JTScale(new Vector3(scale), duration, JTEase.OutBack).SetDelay(delay));
    }

    private void KillPops()
    {
        m_activeScaleAnimationTweens.ForEach(static tween => tween.Kill());
        m_activeScaleAnimationTweens.Clear();
    }
}
