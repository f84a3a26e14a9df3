using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Fades, freezes or lets the pointer through everything on its object and below. Groups inside add to it.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplies the alpha of everything in the group.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>Without it buttons in the group take the pointer but do nothing.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Without it the pointer reaches what lies behind the group.</summary>
    public bool BlocksPointer { get; set; } = true;

    public static bool IsInteractableAt(Transform node) => AllAbove(node, static g => g.IsInteractable);

    internal static bool BlocksPointerAt(Transform node) => AllAbove(node, static g => g.BlocksPointer);

    private static bool AllAbove(Transform node, Func<CanvasGroup, bool> condition)
    {
        for (Transform? above = node; above is not null; above = above.Parent)
        {
            if (above.SceneObject.GetComponent<CanvasGroup>() is { Enabled: true } group && !condition(group))
                return false;
        }

        return true;
    }
}
