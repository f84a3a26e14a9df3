using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>How the bar of the pass screen fills and celebrates.</summary>
[Designer]
public sealed class CityPassBarSettings : DataAsset
{
    /// <summary>For the least progress above none.</summary>
    public float ProgressBarMinWidth { get; set; }

    public float ProgressBarMaxWidth { get; set; } = 128f;

    public float ProgressBarFillDuration { get; set; } = 0.3f;

    public EaseSelector ProgressBarFillEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>The beat of the whole show: the pause after the first points and the moves of the separator follow it. No shorter than a fill.</summary>
    public float ProgressAnimationDuration { get; set; } = 1f;

    public float StepCompleteAnimationDuration { get; set; } = 0.3f;

    public float StepCompleteAnimationStrength { get; set; } = 0.1f;

    public float StepCompleteAnimationFrequency { get; set; } = 1f;

    /// <summary>What the key's flight to the lock is drawn towards, in world units from its start.</summary>
    public Vector3[] AnimationPointOffsets { get; set; } = [];

    /// <summary>The same for the flight to the bank.</summary>
    public Vector3[] BankAnimationPointOffsets { get; set; } = [];

    public float StepCompleteKeyUnlockAnimationDelay { get; set; } = 0.2f;

    public float StepCompleteKeyUnlockAnimationDuration { get; set; } = 0.3f;

    public float StepCompleteKeyUnlockAnimationBankDuration { get; set; } = 0.75f;

    public EaseSelector StepCompleteKeyUnlockAnimationEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float VfxReturnDelay { get; set; } = 0.75f;

    public float ScaleDuration { get; set; } = 0.3f;

    public EaseSelector ScaleDownEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.InBack);

    public EaseSelector ScaleUpEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);
}

/// <summary>How the list of steps follows the progress.</summary>
[Designer]
public sealed class CityPassScrollSettings : DataAsset
{
    /// <summary>For the height of one row.</summary>
    public float ScrollDuration { get; set; } = 0.3f;

    public JTEase ScrollEase { get; set; } = JTEase.Linear;
}

/// <summary>How the bank's panel is laid out and fills.</summary>
[Designer]
public sealed class CityPassBankSettings : DataAsset
{
    public float ProgressParentYActivePosition { get; set; }

    public float MinXSize { get; set; }

    public float MaxXSize { get; set; }

    public float FillDuration { get; set; }

    public JTEase FillEase { get; set; } = JTEase.Linear;

    /// <summary>{0} is what one step of the bank adds.</summary>
    public string InfoTextBase { get; set; } = "";

    public float PassActiveBottomOffset { get; set; }

    public float ScaleDownDuration { get; set; } = 0.3f;

    public float OffsetDuration { get; set; } = 0.3f;

    public JTEase OffsetEase { get; set; } = JTEase.OutBack;
}
