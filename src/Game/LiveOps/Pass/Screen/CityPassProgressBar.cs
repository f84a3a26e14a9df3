using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The bar of the step that is being filled, be it one of the list or of the bank.</summary>
public sealed class CityPassProgressBar : Component
{
    public const float ProgressAnimationDuration = 1f;
    public const float ProgressBarFillDuration = 0.3f;

    private const float ScaleDuration = 0.3f;

    private readonly List<TweenHandle> m_activeTweens = [];
    private readonly List<Transform> m_keys = [];

    private SizeDeltaProgressBar m_bar = null!;
    private UiText m_currentStepText = null!;
    private Transform m_regularVisual = null!;
    private Transform m_bankVisual = null!;
    private Transform m_bankFullTick = null!;
    private ParticleImage m_stepCompleteVfx = null!;

    public static event Action? OnStepCompleted;

    public static CityPassProgressBar Add(Transform root) => root.SceneObject.AddComponent<CityPassProgressBar>(bar =>
    {
        Vector2 end = new(370f, 0f);
        bar.m_bar = root.AddProgressBar(720f, height: 80f);
        bar.m_bar.ProgressDuration = ProgressBarFillDuration;
        root.AddIcon("ui/key", 130f, -end);
        bar.m_regularVisual = root.AddIcon("ui/medallion_blue", 124f, end).Transform;
        bar.m_currentStepText = bar.m_regularVisual.AddText("", TextLook.Label, width: 90f);
        bar.m_bankVisual = root.AddIcon("ui/bank", 140f, end).Transform;
        bar.m_bankFullTick = root.AddIcon("ui/check", 90f, end + new Vector2(45f, -35f)).Transform;
        bar.m_stepCompleteVfx = root.AddParticles("rewards/burst", end);
    });

    public void SetProgress(int fromVal, int targetVal, int total, bool isInstant)
    {
        m_bar.Show(fromVal, total);
        m_bar.Show(targetVal, total, animated: !isInstant);
    }

    public void SetCurrentStepText(int step) => m_currentStepText.Text = $"{step + 1}";

    public void SetBankVisuals(bool isBank)
    {
        m_regularVisual.SceneObject.SetActive(!isBank);
        m_bankVisual.SceneObject.SetActive(isBank);
        m_regularVisual.LocalScale = m_bankVisual.LocalScale = m_bankFullTick.LocalScale = Vector3.One;
    }

    public void SetProgressCurrent()
    {
        CityPassManager pass = CityPassManager.Instance;
        int shown = CityPassSavedData.UIProgress;
        int required = CityPassButton.GetRequiredProgressNoAnim(shown, pass, out int start);
        m_bankFullTick.SceneObject.SetActive(false);
        SetCurrentStepText(pass.GetStepIndex(shown));
        SetBankVisuals(pass.IsLastStepCompleted(shown));
        m_bar.Show(shown - start, required);
        if (CityPassPremiumBank.IsFull(shown))
            SetProgressBankFull(isInstant: true);
    }

    public void SetProgressBankFull(bool isInstant)
    {
        m_bar.Show(1, 1);
        m_bar.ProgressText!.Text = "Completed!";
        m_bankFullTick.SceneObject.SetActive(true);
        if (!isInstant)
            Grow(m_bankFullTick);
    }

    public void PlayStepCompleteFeedback(bool animateStepBg, bool animateBg)
    {
        if (animateBg)
            Squash(animateStepBg ? m_regularVisual : m_bankVisual);
        Squash(m_bar.ProgressText!.Transform);
        m_stepCompleteVfx.Play();
        OnStepCompleted?.Invoke();
    }

    public IEnumerator ActivatePremiumBankRoutine()
    {
        m_activeTweens.Add(m_regularVisual.JTScale(Vector3.Zero, ScaleDuration, JTEase.InBack));
        yield return new WaitSeconds(ScaleDuration);
        SetBankVisuals(isBank: true);
        m_bar.Show(0, CityPassPremiumBank.StepRequiredProgress);
        PlayStepCompleteFeedback(animateStepBg: false, animateBg: false);
        Grow(m_bankVisual);
    }

    /// <summary>Flies a sprite from the end of the bar to the target.</summary>
    public IEnumerator PlayMoveVfxToTargetAnimationRoutine(Transform target, string sprite, float duration)
    {
        yield return new WaitSeconds(0.2f);
        Transform key = Transform.AddIcon(sprite, 110f).Transform;
        key.Position = m_regularVisual.Position;
        m_keys.Add(key);
        TweenHandle flight = key.JTPath(FlightPath.Arc(key.Position, target.Position, Vector3.UnitX), duration);
        m_activeTweens.Add(flight);
        yield return new WaitSeconds(duration);
        flight.Kill();
        m_keys.Remove(key);
        key.SceneObject.Destroy();
    }

    protected override void OnDisabled()
    {
        m_activeTweens.ForEach(static tween => tween.Kill());
        m_activeTweens.Clear();
        m_keys.ForEach(static key => key.SceneObject.Destroy());
        m_keys.Clear();
    }

    private void Squash(Transform part)
    {
        part.LocalScale = Vector3.One;
        m_activeTweens.Add(part.JTSquashAndStretch(0.1f, 1f, 0.3f));
    }

    private void Grow(Transform part)
    {
        part.LocalScale = Vector3.Zero;
        m_activeTweens.Add(part.JTScale(Vector3.One, ScaleDuration, JTEase.OutBack));
    }
}
