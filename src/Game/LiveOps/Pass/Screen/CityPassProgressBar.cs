/*
 * Shows the points within one step as a fill and a text, and plays the celebration when a step is
 * full. SetProgress drives both displays; CityPassProgressAnimator calls it for each stretch, and
 * SetProgressCurrent calls it to show the saved state without animation. Animated calls put their
 * tweens into ActiveTweens, from which the animator also picks the new ones. OnDisabled kills what
 * still runs and returns the flying effects, and OnEnabled restores the scales that a killed tween
 * may have left.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The bar of the step that is being filled, be it one of the list or of the bank.</summary>
public sealed partial class CityPassProgressBar : Component
{
    /// <summary>
    /// Progress this close to zero counts as none, so that the minimum width isn't applied to an
    /// empty bar.
    /// </summary>
    private const float NoProgress = 0.0001f;

    private readonly CityPassBarSettings m_settings = EngineHost.Current.Assets.Get<CityPassBarSettings>("pass/bar");

    private UiText m_progressText = null!;
    private UiText m_completedText = null!;
    private UiText m_currentStepText = null!;
    private RectTransform m_progressBarFill = null!;
    private Transform m_regularVisualParent = null!;
    private Transform m_currentStepBgTransform = null!;
    private Transform m_bankVisualParent = null!;
    private Transform m_bankStepBG = null!;
    private Transform m_bankFullTickImage = null!;
    private ParticleImage m_stepCompleteVfx = null!;
    /// <summary>
    /// Kept next to ActiveTweens so that SetProgress can kill just the last fill and the last
    /// count, and leave squashes and flights running.
    /// </summary>
    private TweenHandle m_fillTween;
    private TweenHandle m_textTween;
    /// <summary>
    /// ShowPoints is handed nothing but the points, so the total for its text is kept here and read
    /// at each tick of the count.
    /// </summary>
    private int m_total;

    /// <summary>
    /// Static, so it reports the steps of any bar. A subscriber has to unsubscribe, or the event
    /// keeps it alive.
    /// </summary>
    public static event Action? OnStepCompleted;

    /// <summary>All that it has started since it was enabled.</summary>
    public List<TweenHandle> ActiveTweens { get; } = [];

    public float ProgressAnimationDuration => m_settings.ProgressAnimationDuration;

    public float ProgressBarFillDuration => m_settings.ProgressBarFillDuration;

    public JTEase ProgressBarFillEase => m_settings.ProgressBarFillEase;

    /// <summary>
    /// Built once and then reused as the callback of every count.
    /// </summary>
    private Action<int> ShowPoints => field ??= points => m_progressText.Text = GetProgressText(points, m_total);

    public static CityPassProgressBar Add(Transform root) => root.SceneObject.AddComponent<CityPassProgressBar>(bar =>
    {
        Vector2 end = new(435f, 0f);
        Transform track = root.AddImage("ui/bar_body", Vector2.Zero, new Vector2(830f, 66f)).Transform;
        bar.m_progressBarFill = AddFill(track, 54f);
        bar.m_progressText = track.AddText("", TextLook.Label.Sized(40f), width: 400f);
        bar.m_completedText = track.AddText("Completed!", TextLook.Label.Sized(40f), width: 400f);
        root.AddIcon("ui/key", 124f, -end);
        bar.m_regularVisualParent = root.AddRect("Step", end, Vector2.Zero);
        bar.m_currentStepBgTransform = bar.m_regularVisualParent.AddIcon("pass/step_ahead", 110f).Transform;
        bar.m_currentStepText = bar.m_currentStepBgTransform.AddText("", TextLook.Label.Sized(56f), width: 80f);
        bar.m_bankVisualParent = root.AddRect("Bank", end, Vector2.Zero);
        bar.m_bankStepBG = bar.m_bankVisualParent.AddIcon("ui/bank", 130f).Transform;
        // Hangs on the root instead of the bank's parent, so it is shown and scaled apart from the
        // bank.
        bar.m_bankFullTickImage = root.AddIcon("ui/check", 84f, end + new Vector2(40f, -35f)).Transform;
        bar.m_stepCompleteVfx = root.AddParticles("rewards/burst", end, 1.5f);
    });

    /// <summary>Adds the yellow of a bar, which grows from the left end of its track.</summary>
    public static RectTransform AddFill(Transform track, float height)
    {
        RectTransform fill = track.AddImage("ui/bar_fill", Vector2.Zero, new Vector2(0f, height)).RectTransform.Pin(Alignment.Left, 6f);
        // With the pivot at the left edge, a change of width moves the right edge alone.
        fill.Pivot = new Vector2(0f, 0.5f);
        return fill;
    }

    public static string GetProgressText(int targetVal, int total) => $"{targetVal}/{total}";

    /// <summary>
    /// Kills the previous fill and count first, as they would go on writing over the new values.
    /// The total is a divisor and has to be above zero. fromVal matters to the text alone: for 2, 5
    /// and 10 the text counts from 2/10 to 5/10, while the fill grows from its present width to
    /// half.
    /// </summary>
    public void SetProgress(int fromVal, int targetVal, int total, bool isInstant)
    {
        m_fillTween.Kill();
        m_textTween.Kill();
        SetProgressText(fromVal, targetVal, total, isInstant);
        SetProgressBar((float)targetVal / total, isInstant);
    }

    public void SetProgressText(int fromVal, int targetVal, int total, bool isInstant)
    {
        // Has to be set before ShowPoints runs, or the text would show the previous step's total.
        m_total = total;
        if (isInstant)
            ShowPoints(targetVal);
        else
            ActiveTweens.Add(m_textTween = JobTweenExt.JTInteger(fromVal, targetVal, ProgressBarFillDuration, ProgressBarFillEase, ShowPoints));
    }

    public void SetProgressBar(float progress, bool isInstant)
    {
        // With a minimum of 20 and a maximum of 120, half gives 70 and a full step 120. Zero gives
        // 0 rather than 20, and anything above 1 stays at 120.
        float width = Math.Abs(progress) <= NoProgress
            ? 0f
            : float.Lerp(m_settings.ProgressBarMinWidth, m_settings.ProgressBarMaxWidth, Math.Clamp(progress, 0f, 1f));
        Vector2 size = m_progressBarFill.SizeDelta with { X = width };
        if (isInstant)
            m_progressBarFill.SizeDelta = size;
        else
            ActiveTweens.Add(m_fillTween = m_progressBarFill.JTSizeDelta(size, ProgressBarFillDuration, ProgressBarFillEase));
    }

    /// <param name="step">Counted from 0.</param>
    public void SetCurrentStepText(int step) => m_currentStepText.SetText(step + 1);

    public void SetBankVisuals(bool isBank)
    {
        m_regularVisualParent.SceneObject.SetActive(!isBank);
        m_bankVisualParent.SceneObject.SetActive(isBank);
    }

    /// <summary>Shows the saved progress at rest.</summary>
    public void SetProgressCurrent()
    {
        CityPassManager pass = CityPassManager.Instance;
        int shown = CityPassSavedData.UIProgress;
        SetCurrentStepText(pass.GetStepIndex(shown));
        SetBankVisuals(pass.IsLastStepCompleted(shown));
        // A full bank has no stretch left to count, so it gets its own display and skips the sum
        // below.
        if (CityPassPremiumBank.IsFull(shown))
        {
            SetProgressBankFull();
            return;
        }

        ShowCompleted(false);
        int required = CityPassButton.GetRequiredProgressNoAnim(shown, pass, out int start);
        // The saved points count over the whole pass, the bar within one step. With 25 points in a
        // step that starts at 20 and needs 10, it shows 5/10.
        SetProgress(shown - start, shown - start, required, isInstant: true);
    }

    public void SetProgressBankFull()
    {
        // One of one gives the full width; ShowCompleted then hides the text 1/1 behind the
        // completed label.
        SetProgress(1, 1, 1, isInstant: true);
        ShowCompleted(true);
    }

    public IEnumerator SetProgressBankFullRoutine()
    {
        SetProgressBankFull();
        yield return Grow(m_bankFullTickImage);
    }

    /// <param name="animateStepBg">Whether it is the step's number that is squashed, or else the bank.</param>
    public void PlayStepCompleteFeedback(bool animateStepBg, bool animateBg)
    {
        // The caller turns this off when the bank is about to grow as a whole, so that two scale
        // effects don't overlap.
        if (animateBg)
            Squash(animateStepBg ? m_currentStepBgTransform : m_bankStepBG);
        Squash(m_progressText.Transform);
        m_stepCompleteVfx.Play();
        OnStepCompleted?.Invoke();
    }

    /// <summary>
    /// Shrinks the step's badge, swaps it for the bank while it has no size, and empties the bar
    /// for the bank's first step. The badge stays at zero scale until OnEnabled resets it.
    /// </summary>
    public IEnumerator ActivatePremiumBankRoutine()
    {
        ActiveTweens.Add(m_regularVisualParent.JTScale(Vector3.Zero, m_settings.ScaleDuration, m_settings.ScaleDownEase));
        yield return new WaitSeconds(m_settings.ScaleDuration);
        SetBankVisuals(isBank: true);
        SetProgress(0, 0, CityPassPremiumBank.StepRequiredProgress, isInstant: true);
        PlayStepCompleteFeedback(animateStepBg: false, animateBg: false);
        // Grow sets the scale to zero at once, with no wait since the bank was switched on, so it
        // isn't seen at full size first.
        yield return Grow(m_bankVisualParent);
    }

    protected override void OnEnabled()
    {
        // A show that was cut short leaves its parts at any size.
        Transform[] parts =
        [
            m_regularVisualParent, m_currentStepBgTransform, m_bankVisualParent, m_bankStepBG, m_bankFullTickImage, m_progressText.Transform,
        ];
        foreach (Transform part in parts)
            part.LocalScale = Vector3.One;
        SetBankVisuals(CityPassManager.Instance.IsLastStepCompleted(CityPassManager.ShownProgress));
    }

    protected override void OnDisabled()
    {
        ActiveTweens.ForEach(static tween => tween.Kill());
        ActiveTweens.Clear();
        // Must go along with the clearing below: a delayed return that is still waiting then no
        // longer finds its effect in the list.
        m_vfxInstances.ForEach(PrefabPool.TryReturnInstance);
        m_vfxInstances.Clear();
        StopAllRoutines();
    }

    private void ShowCompleted(bool isCompleted)
    {
        m_bankFullTickImage.SceneObject.SetActive(isCompleted);
        (m_completedText.Enabled, m_progressText.Enabled) = (isCompleted, !isCompleted);
    }

    private void Squash(Transform part)
    {
        // A squash starts from full size, whatever scale an earlier one has reached.
        part.LocalScale = Vector3.One;
        ActiveTweens.Add(part.JTSquashAndStretch(
            m_settings.StepCompleteAnimationStrength, m_settings.StepCompleteAnimationFrequency, m_settings.StepCompleteAnimationDuration));
    }

    /// <summary>
    /// Starts the growth when called, and hands back a wait of the same length for the caller to
    /// yield.
    /// </summary>
    private WaitSeconds Grow(Transform part)
    {
        part.LocalScale = Vector3.Zero;
        ActiveTweens.Add(part.JTScale(Vector3.One, m_settings.ScaleDuration, m_settings.ScaleUpEase));
        return new WaitSeconds(m_settings.ScaleDuration);
    }
}
