using System.Collections;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

/// <summary>A tutorial of the town: when it is due, and what it reports of its steps.</summary>
public abstract class BuildingTutorialBase : DataAsset
{
    private int m_currentStep;

    public bool IsPlaying { get; protected set; }

    /// <summary>It is due while this is the highest level reached, and never afterwards.</summary>
    [Designer]
    public int TutorialLevel { get; set; }

    /// <summary>It has a trigger of its own, and the home screen's sequence leaves it alone.</summary>
    [Designer]
    public bool IsDynamic { get; set; }

    public virtual int StartStep => 1;

    public abstract MetaTutorialType TutorialType { get; }

    public virtual bool SendStartEvent => true;

    protected static MetaTutorialManager Manager => MetaTutorialManager.Get();

    /// <summary>The program ended in the middle of it.</summary>
    protected bool WasInterrupted => !IsPlaying && !IsTutorialPlayed() && DidStartTutorial();

    private static int Level => UserInventory.Default.MaxReachedLevelValue;

    /// <summary>The revenge is reported as the rest of the repair tutorial.</summary>
    public string GetTutorialName() => TutorialType switch
    {
        MetaTutorialType.Upgrade => "upgrade_tutorial",
        MetaTutorialType.AttackMultiplier => "attack_multiplier_tutorial",
        _ => "repair_tutorial",
    };

    public bool IsTutorialPlayed() => MetaTutorialManager.IsTutorialPlayed(TutorialType);

    public void SetTutorialPlayed() => MetaTutorialManager.SetTutorialPlayed(TutorialType);

    public bool DidStartTutorial() => MetaTutorialManager.DidStartTutorial(TutorialType);

    public void SetTutorialStarted() => MetaTutorialManager.SetTutorialStarted(TutorialType);

    public bool IsTutorialLevel() => Level == TutorialLevel;

    /// <summary>Its first steps run inside this call.</summary>
    public void PlayTutorial() => Manager.StartRoutine(PlayTutorialAsync(Manager));

    public IEnumerator PlayTutorialAsync(Component starter)
    {
        string name = GetTutorialName();
        if (SendStartEvent)
            NorbelAnalytics.SendEvent(new TutorialStartAnalyticsEvent { tutorial_id = name, tutorial_name = name, level = Level }, save: true);
        m_currentStep = StartStep;
        SendStepEvent();
        IsPlaying = true;
        yield return starter.StartRoutine(BeginTutorialAsync());
        IsPlaying = false;
    }

    public void SendStepEvent()
    {
        string name = GetTutorialName();
        int step = m_currentStep++;
        NorbelAnalytics.SendEvent(
            new TutorialStepAnalyticsEvent
            {
                tutorial_id = name,
                tutorial_name = name,
                level = Level,
                step = step,
                tutorial_step_name = $"{step}",
            },
            save: true);
    }

    public virtual IEnumerator BeginTutorialAsync()
    {
        yield break;
    }

    public virtual void EndTutorial(bool sendEvent)
    {
        Manager.IsTutorialActive = false;
        SetTutorialPlayed();
        if (!sendEvent)
            return;
        string name = GetTutorialName();
        NorbelAnalytics.SendEvent(new TutorialEndAnalyticsEvent { tutorial_id = name, tutorial_name = name, level = Level }, save: true);
    }

    public virtual bool CanStartTutorial() => !IsTutorialPlayed() && IsTutorialLevel();

    /// <summary>Runs when an area has loaded, to finish what an earlier run left half done.</summary>
    public virtual void Validate()
    {
    }

    public virtual bool WillBlockAction() => CanStartTutorial();

    /// <summary>Begins to listen for its trigger.</summary>
    public virtual void TryStartDynamicTutorial()
    {
    }

    protected static IEnumerator WaitUntil(Func<bool> condition)
    {
        while (!condition())
            yield return null;
    }
}
