/*
 * Shows a line of text while the current save file reports that it is failing, checked again in
 * every late update.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>A quiet line for as long as nothing reaches the disk.</summary>
internal sealed class SaveWarning : Component
{
    private UiText m_text = null!;

    public bool IsShown => m_text.Enabled;

    public static void Add(Transform parent, Vector2 place)
    {
        UiText text = parent.AddText("Nothing can be saved. Is the disk full?", TextLook.Label.Sized(34f), place, 620f);
        // The first check is made by hand, after m_text is set, so the line doesn't show before
        // the first update.
        text.SceneObject.AddComponent<SaveWarning>(warning => warning.m_text = text).OnLateUpdate();
    }

    protected override void OnLateUpdate() => m_text.Enabled = GlobalSave.CurrentFile.IsFailing;
}
