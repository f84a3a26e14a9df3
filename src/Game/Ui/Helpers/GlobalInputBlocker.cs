using System.Runtime.CompilerServices;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>A canvas above everything that swallows the pointer. It is one switch: any unblocking ends everybody's block.</summary>
public sealed class GlobalInputBlocker : SingletonBehaviour<GlobalInputBlocker>
{
    private Canvas m_canvas = null!;

    /// <summary>Whether ordinary calls of <see cref="BlockInput"/> take effect.</summary>
    public bool IsBlockable { get; private set; }

    public bool IsBlocked => m_canvas.Enabled;

    /// <summary>The file of the code that blocked last.</summary>
    internal string BlockerFile { get; private set; } = "";

    public static void Add(Transform parent) => new SceneObject("InputBlocker", parent).AddComponent<GlobalInputBlocker>();

    public void SetBlockable(bool isBlockable) => IsBlockable = isBlockable;

    public void BlockInput(bool ignoreBlockable = false, [CallerFilePath] string file = "")
    {
        if (!IsBlockable && !ignoreBlockable)
            return;
        m_canvas.Enabled = true;
        BlockerFile = file;
    }

    public void UnblockInput() => m_canvas.Enabled = false;

    /// <summary>Also ends a block that begins during the wait.</summary>
    public async Promise UnblockInputDelayed(float duration)
    {
        await Promise.Wait(duration);
        UnblockInput();
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: true))
            return;
        m_canvas = Transform.AddScreen("Blocker", CanvasOrder.Blocker);
        m_canvas.Transform.AddFill(default);
        UnblockInput();
    }
}
