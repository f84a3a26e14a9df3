using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Hides the empty board for the few frames between the end of a level and the home screen.</summary>
internal sealed class SceneFade : Component
{
    private const float FadeSeconds = 0.25f;

    private Canvas m_canvas = null!;
    private UiImage m_fill = null!;
    private TweenHandle m_fade;

    public static void Add(Transform parent)
    {
        // The result screen stays in front of it.
        Canvas canvas = parent.AddScreen(nameof(SceneFade), CanvasOrder.Of(UILayer.Three) - 1);
        canvas.Enabled = false;
        UiImage fill = canvas.Transform.AddFill(Kit.Dim);
        canvas.SceneObject.AddComponent<SceneFade>(f => (f.m_canvas, f.m_fill) = (canvas, fill));
    }

    public void Cover()
    {
        m_fade.Kill();
        m_fill.Color = Kit.Dim.WithAlpha(1f);
        m_canvas.Enabled = true;
    }

    public void Uncover() => m_fade = m_fill.JTAlpha(0f, FadeSeconds).OnCompleted(m_canvas, static canvas => canvas.Enabled = false);

    protected override void OnCreated() => DI.Bind(this);
}
