using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Sizes for the layout groups above, in place of those that the object's other components ask for.</summary>
public sealed class LayoutElement : Component
{
    public float? MinWidth
    {
        get;
        set => Set(ref field, value);
    }

    public float? MinHeight
    {
        get;
        set => Set(ref field, value);
    }

    public float? PreferredWidth
    {
        get;
        set => Set(ref field, value);
    }

    public float? PreferredHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The group above neither counts nor places the object: for backgrounds and ornaments.</summary>
    public bool IgnoresLayout { get; set; }

    protected override void OnEnabled() => EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);

    protected override void OnDisabled() => EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);

    private void Set(ref float? field, float? value)
    {
        if (field == value)
            return;
        field = value;
        if (IsRunning)
            EngineHost.Current.Ui.Layout.MarkStale(SceneObject.RectTransform);
    }
}
