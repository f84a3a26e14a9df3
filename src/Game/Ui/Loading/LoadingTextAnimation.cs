using System.Collections;
using System.Globalization;
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>The word "Loading", behind which a large dot walks over three.</summary>
public sealed class LoadingTextAnimation : Component
{
    private const int DotCount = 3;
    private const float FadeSeconds = 0.5f;

    public UiText LoadingText { get; set; } = null!;

    /// <summary>Seconds from dot to dot.</summary>
    public float Step { get; set; } = 0.3f;

    /// <summary>Size of the large dot in per cent.</summary>
    public float Scale { get; set; } = 150f;

    public bool PlaysWhenEnabled { get; set; }

    public static LoadingTextAnimation Add(Transform parent)
    {
        UiText text = parent.AddText("Loading...", Vector2.Zero, 76f, UiParts.OnBlue);
        return text.SceneObject.AddComponent<LoadingTextAnimation>(a => a.LoadingText = text);
    }

    /// <summary>It runs until the object is switched off or destroyed.</summary>
    public void StartAnimation()
    {
        LoadingText.Color = LoadingText.Color with { A = 0f };
        LoadingText.JTAlpha(1f, FadeSeconds, JTEase.OutQuad);
        StartRoutine(Walk(), nameof(Walk));
    }

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            StartAnimation();
    }

    private IEnumerator Walk()
    {
        for (int dot = 0; ; dot = (dot + 1) % DotCount)
        {
            LoadingText.Text = string.Create(
                CultureInfo.InvariantCulture, $"Loading{new string('.', dot)}<size={Scale}%>.</size>{new string('.', DotCount - 1 - dot)}");
            yield return new WaitSeconds(Step);
        }
    }
}
