/*
 * Applies one side of a two-way experiment to a scene. On creation the base class reads a bool
 * from Config and calls one of two hooks, which the subclasses use to swap objects or to set a
 * text. Later changes of the value have no effect.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Chooses between two variants by a configuration value, once, when it is created.</summary>
public abstract class ABHelper : Component
{
    public string? AbKey { get; set; }

    /// <summary>
    /// Passed to Config.Get as the fallback, so the true variant is the one chosen by default.
    /// </summary>
    public bool Default { get; set; } = true;

    protected abstract void OnABValueTrue();

    protected abstract void OnABValueFalse();

    protected override void OnCreated()
    {
        // Without a key neither hook runs, and the scene keeps the state it was built with.
        if (string.IsNullOrEmpty(AbKey))
            return;
        if (Config.Get(AbKey, Default))
            OnABValueTrue();
        else
            OnABValueFalse();
    }
}

public sealed class ABObjectController : ABHelper
{
    public SceneObject AbTrueObject { get; set; } = null!;

    public SceneObject AbFalseObject { get; set; } = null!;

    protected override void OnABValueTrue() => Show(true);

    protected override void OnABValueFalse() => Show(false);

    private void Show(bool value)
    {
        // Both objects are set each time, so exactly one of them is switched on whatever their
        // state before.
        AbTrueObject.SetActive(value);
        AbFalseObject.SetActive(!value);
    }
}

public sealed class ABTextUpdater : ABHelper
{
    public UiText Text { get; set; } = null!;

    public string AbTrueText { get; set; } = "";

    public string AbFalseText { get; set; } = "";

    protected override void OnABValueTrue() => Text.Text = AbTrueText;

    protected override void OnABValueFalse() => Text.Text = AbFalseText;
}
