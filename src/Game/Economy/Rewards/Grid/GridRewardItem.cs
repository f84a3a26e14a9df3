/*
 * Shows one reward as an icon, an amount and a glow, in a cell that is rented from a pool and used
 * again. GridRewardAnimation rents it at scale 0, calls SetData, then ScaleUp, and OnCollect once
 * the reward sets off. As instances are reused, SetData sets everything that depends on the
 * reward, and OnCollect puts the glow back to its full scale.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>One reward of the grid.</summary>
public sealed class GridRewardItem : Component
{
    /// <summary>The instances refer to their item.</summary>
    public static readonly PoolTemplate Template = new("reward_cell", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<GridRewardItem>(item =>
        {
            item.m_bgParticleImage = root.Transform.AddParticles("rewards/shine", new Vector2(0f, 24f));
            item.m_bgParticleImage.Transform.LocalScale = new Vector3(item.Scale);
            item.m_iconImage = root.Transform.AddIcon("ui/coin", 200f, new Vector2(0f, 24f));
            item.m_amountText = root.Transform.AddText("", TextLook.Title, new Vector2(0f, -92f), 280f);
            item.m_unlimitedText = root.Transform.AddText("", TextLook.Title.Sized(64f), new Vector2(0f, -92f), 280f);
        }), isRect: true);

    private UiImage m_iconImage = null!;
    private UiText m_amountText = null!;
    private UiText m_unlimitedText = null!;
    private ParticleImage m_bgParticleImage = null!;

    /// <summary>Of the glow behind it.</summary>
    public float Scale { get; set; } = 1.5f;

    public float ScaleUpDuration { get; set; } = 0.25f;

    public JTEase ScaleUpEase { get; set; } = JTEase.OutBack;

    public void SetData(Reward reward, bool useMixedIcon)
    {
        m_iconImage.Sprite = useMixedIcon ? RewardService.Instance.GetMixedRewardIcon(reward.Type) : RewardService.Instance.GetRewardIcon(reward.Type);
        // The amount text serves only limited rewards with mixed icons; all others use the second
        // text. Both are switched below, since a reused cell may still show the other one.
        UiText shown = useMixedIcon && !reward.IsUnlimited() ? m_amountText : m_unlimitedText;
        m_amountText.SceneObject.SetActive(shown == m_amountText);
        m_unlimitedText.SceneObject.SetActive(shown == m_unlimitedText);
        shown.Text = reward.GetAmountString();
    }

    /// <summary>
    /// Only grows the cell if it is at scale 0 beforehand, as Fill rents it.
    /// </summary>
    public void ScaleUp()
    {
        m_bgParticleImage.Play();
        Transform.JTScale(Vector3.One, ScaleUpDuration, ScaleUpEase);
        Kit.Play("rewards/appear");
    }

    /// <summary>Lets the glow go out.</summary>
    public async Promise OnCollect()
    {
        m_bgParticleImage.Stop();
        // Shrinks to 0.45 at the default Scale of 1.5. The full size returns only after Clear, so
        // that no leftover particles show at that size.
        await m_bgParticleImage.Transform.JTScale(new Vector3(Scale * 0.3f), 0.15f, JTEase.InBack);
        m_bgParticleImage.Clear();
        m_bgParticleImage.Transform.LocalScale = new Vector3(Scale);
    }

    public float GetScaleDuration() => ScaleUpDuration;
}
