using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>A canvas above everything that swallows the pointer. It is one switch, not a counter: anybody ends everybody's block.</summary>
public sealed class GlobalInputBlocker : SingletonBehaviour<GlobalInputBlocker>
{
    private Canvas m_canvas = null!;

    public bool IsBlocked => m_canvas.Enabled;

    /// <summary>Whether ordinary requests to block take effect.</summary>
    public bool IsBlockable { get; private set; }

    public static GlobalInputBlocker Add(Transform parent, Camera camera)
    {
        Canvas canvas = UiParts.AddCanvas("InputBlocker", camera, parent);
        (canvas.SortingOrder, canvas.Enabled) = (short.MaxValue, false);
        canvas.SceneObject.AddComponent<UiImage>(i => i.Color = Color.Clear);
        return canvas.SceneObject.AddComponent<GlobalInputBlocker>(b => b.m_canvas = canvas);
    }

    public void BlockInput(bool ignoreBlockable) => m_canvas.Enabled |= IsBlockable || ignoreBlockable;

    public void UnblockInput() => m_canvas.Enabled = false;

    public void SetBlockable(bool isBlockable) => IsBlockable = isBlockable;

    protected override void OnCreated() => SetupInstance(persistOnLoad: false);
}
