/*
 * Shows one area as locked, current or completed. GetState works the state out afresh from the
 * city, while State keeps what was last drawn; OnEnabled compares the two to decide between a full
 * redraw and a mere update of the bar. SetIsInAnimation changes only what GetState answers, so a
 * caller must follow it with SetCity or UpdateView to see the effect.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Meta;

public enum CityInfoViewState
{
    Locked,
    Completed,
    Current,

    /// <summary>Complete, and still the current one.</summary>
    CompletedLast,
}

/// <summary>The card of one area.</summary>
public sealed partial class CityInfoView : Component
{
    private const float PictureWidth = 900f;
    private const float VeilAlpha = 0.6f;
    private const float VeilSeconds = 0.2f;

    [Designer]
    private float m_xSizeMin = 48f;

    [Designer]
    private float m_xSizeMax = 536f;

    private City? m_city;
    private bool m_isInAnimation;

    /// <summary>As it was last shown.</summary>
    public CityInfoViewState State { get; private set; }

    /// <summary>
    /// Null only detaches the city: the card keeps its last look, and UpdateView and OnEnabled do
    /// nothing until a new one is set.
    /// </summary>
    public void SetCity(City? city)
    {
        m_city = city;
        if (city is not null)
            UpdateView();
    }

    /// <summary>Meanwhile the card counts as locked.</summary>
    public void SetIsInAnimation(bool isInAnimation) => m_isInAnimation = isInAnimation;

    public CityInfoViewState GetState() => m_city is null || m_isInAnimation
        ? CityInfoViewState.Locked
        : (m_city.IsCurrent, m_city.GetProgress().IsCompleted) switch
        {
            (true, true) => CityInfoViewState.CompletedLast,
            (true, false) => CityInfoViewState.Current,
            (false, true) => CityInfoViewState.Completed,
            (false, false) => CityInfoViewState.Locked,
        };

    public void UpdateView()
    {
        if (m_city is null)
            return;
        // Comes first, since the lines below and UpdateProgress go by State.
        State = GetState();
        TextMaterialSet materials = WorldView.Instance.GetTextMaterialSet(this);
        (m_cityNameText.Text, m_cityNameText.Material) = (m_city.Name, materials.HeaderMaterial ?? m_cityNameText.Material);
        (m_unlockedAtLevelText.Text, m_unlockedAtLevelText.Material) = ($"Area {m_city.Order + 1}", materials.LevelMaterial ?? m_unlockedAtLevelText.Material);
        m_iconImage.Sprite = m_city.FrameIcon;
        // Only the width is forced to 900; the height stays that of the sprite, whatever its
        // proportions.
        m_iconImage.RectTransform.SizeDelta = m_iconImage.NativeSize with { X = PictureWidth };
        m_borderImage.Sprite = WorldView.Instance.GetBorder(this);
        LockImage.Enabled = State == CityInfoViewState.Locked;
        // The last completed area gets the check mark but no visit button, because it is still the
        // current one.
        m_viewAreaButton.SceneObject.SetActive(State == CityInfoViewState.Completed);
        m_completedMark.SetActive(State is CityInfoViewState.Completed or CityInfoViewState.CompletedLast);
        UpdateProgress();
    }

    public void UpdateProgress()
    {
        m_progressContainer.SetActive(State == CityInfoViewState.Current);
        if (State == CityInfoViewState.Current)
        {
            float progress = m_city!.GetProgress().Progress;
            // Rounded to the nearest whole, so 0.996 already reads 100% while the area is still
            // unfinished.
            m_progressText.Text = $"{(int)MathF.Round(progress * 100f)}%";
            RectTransform bar = m_progressImage.RectTransform;
            // The bar never gets shorter than its minimum: progress 0 gives 48, 0.5 gives 292 and
            // 1 gives 536.
            bar.SizeDelta = bar.SizeDelta with { X = float.Lerp(m_xSizeMin, m_xSizeMax, Math.Clamp(progress, 0f, 1f)) };
        }

        m_blurImage.SceneObject.SetActive(State == CityInfoViewState.Locked);
        // Undoes an earlier FadeBlurImage(false), which leaves the veil at zero alpha.
        m_blurImage.SetAlpha(VeilAlpha);
    }

    public Promise FadeBlurImage(bool fadeIn) => m_blurImage.JTAlpha(fadeIn ? VeilAlpha : 0f, VeilSeconds, JTEase.OutQuad).ToPromise();

    /// <summary>
    /// The city is read at the click, as none is set yet when the card is created.
    /// </summary>
    protected override void OnCreated() => m_viewAreaButton.Clicked.Add(() => WorldView.Instance.OnViewCityButtonClicked(m_city!).Forget());

    protected override void OnEnabled()
    {
        if (m_city is null)
            return;
        // Buildings may have been upgraded while the card was off, so the bar is refreshed even if
        // the state is the same.
        if (GetState() != State)
            UpdateView();
        else if (State == CityInfoViewState.Current)
            UpdateProgress();
    }
}
