using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>How a row of the pass gives its rewards away and shakes its lock.</summary>
[Designer]
public sealed class CityPassRowSettings : DataAsset
{
    /// <summary>Where the labels of a column with several rewards start, in turn.</summary>
    public Vector3[] MultiRewardOffsets { get; set; } = [];

    public float DelayBetweenRewards { get; set; } = 0.1f;

    /// <summary>Of the shake, in degrees.</summary>
    public Vector3 Strength { get; set; }

    public float Period { get; set; }

    public float Duration { get; set; }

    public EaseSelector FrequencyEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public EaseSelector StrengthEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float Randomization { get; set; } = 0.5f;
}

/// <summary>How the label of a claimed reward pops up, rises and fades.</summary>
[Designer]
public sealed class CityPassLabelSettings : DataAsset
{
    public float StartYPosition { get; set; } = 100f;

    public float ScaleDuration { get; set; } = 0.2f;

    public JTEase ScaleEase { get; set; } = JTEase.InQuad;

    public float MoveAmount { get; set; } = 2f;

    public float MoveDuration { get; set; } = 0.2f;

    public JTEase MoveEase { get; set; } = JTEase.InQuad;

    public float MoveStartDelay { get; set; } = 0.125f;

    public float FadeDuration { get; set; } = 0.2f;

    public JTEase FadeEase { get; set; } = JTEase.InQuad;

    public float FadeStartDelay { get; set; } = 0.125f;
}

/// <summary>The texts and the measures of the bubble above a column.</summary>
[Designer]
public sealed class CityPassBubbleSettings : DataAsset
{
    public string CollectMoreKeysText { get; set; } = "";

    public string CollectedText { get; set; } = "This reward has already been collected!";

    public float CollectedFontSize { get; set; } = 40f;

    public float CollectedParentWidth { get; set; } = 640f;

    public Sprite? RegularBorder { get; set; }

    public Sprite? PremiumBorder { get; set; }

    public Vector2 RegularRewardPivot { get; set; }

    public Vector2 PremiumRewardPivot { get; set; }

    public float RegularInfoParentWidth { get; set; } = 736f;

    public float PremiumInfoParentWidth { get; set; } = 800f;

    public Color RegularTextColor { get; set; }

    public Color PremiumTextColor { get; set; }

    public float RegularFontSize { get; set; } = 40f;

    public float PremiumFontSize { get; set; } = 44f;

    /// <summary>For two rewards, three and so on.</summary>
    public float[] ListWidths { get; set; } = [];

    /// <summary>The panel's x for two rewards, three and so on.</summary>
    public float[] RegularRewardPositions { get; set; } = [278.75f, 280f, 281.25f, 274f, 274f];

    public float[] PremiumRewardPositions { get; set; } = [-278.75f, -272f, -275.25f, -274f, -274f];
}
