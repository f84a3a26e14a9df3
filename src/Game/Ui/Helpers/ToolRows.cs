using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Screens of developers' tools, which are drawn as rows.</summary>
public static class ToolRows
{
    private const float ReferenceWidth = 1080f;

    /// <returns>The rows, switched off. Their parent is the screen.</returns>
    public static Gui AddToolRows(this Transform? parent, string name)
    {
        RectTransform area = parent.AddScreen(name, CanvasOrder.Tools).Transform.AddRect("Rows", Vector2.Zero, Vector2.Zero);
        area.SceneObject.SetActive(false);
        return area.SceneObject.AddComponent<Gui>();
    }

    /// <summary>Lets the rows fill their screen, enlarged.</summary>
    public static void FitToScreen(this Gui gui, float enlargement)
    {
        float scale = Canvas.ReferenceWidth / ReferenceWidth * enlargement;
        gui.Transform.LocalScale = new Vector3(scale, scale, 1f);
        gui.SceneObject.RectTransform.SizeDelta = gui.Transform.Parent!.SceneObject.RectTransform.Size / scale;
    }

    /// <returns>Whether the player wants the window closed.</returns>
    public static bool TitleRow(this Gui gui, string title)
    {
        using Gui.Group row = gui.Horizontal();
        gui.Label(title, isBold: true);
        return gui.Button("Close", Gui.Fit);
    }
}
