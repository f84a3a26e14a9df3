using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Player;

/// <summary>A button that the pointer reaches.</summary>
/// <param name="Screen">The name of its canvas; that of a popup is the name of its state.</param>
/// <param name="Name">Of its object: the label that it was made with, or its icon.</param>
public readonly record struct ScreenButton(Button Button, string Screen, string Name, Vector2 Pixel)
{
    public override string ToString() => $"{Screen}/{Name}";
}

/// <summary>Tells what the last picture offers the player, by the same hit test that his pointer meets.</summary>
public static class Screen
{
    /// <summary>Where in its rect a button is tried; its middle may be covered.</summary>
    private static readonly Vector2[] s_tries = [new(0.5f, 0.5f), new(0.5f, 0.1f), new(0.1f, 0.5f), new(0.9f, 0.5f), new(0.5f, 0.9f)];

    /// <summary>The names of the states that are shown.</summary>
    public static IEnumerable<string> OpenStates => UIStateManager.HasInstance()
        ? UIStates.Instance.States.Select(static state => state.VariableName).Concat(Find<Popup>().Select(static popup => popup.State!.VariableName))
            .Distinct().Where(IsOpen)
        : [];

    /// <summary>Every button that would take a click now.</summary>
    public static IEnumerable<ScreenButton> Buttons
    {
        get
        {
            foreach (Button button in Find<Button>())
            {
                if (button.IsInteractable && CanvasGroup.IsInteractableAt(button.Transform) && TryReach(button, out Vector2 pixel))
                    yield return Describe(button, pixel);
            }
        }
    }

    /// <summary>Every button that looks as if it took a click and doesn't, with what keeps the pointer from it.</summary>
    public static IEnumerable<(ScreenButton Button, string Cause)> DeafButtons
    {
        get
        {
            foreach (Button button in Find<Button>())
            {
                if (button.Transform is RectTransform rect && FindCamera(rect) is { } camera
                    && camera.WorldToPixel(rect.ToWorldPoint(new Vector3(rect.Rect.Min + (rect.Size / 2f), 0f))) is var pixel
                    && LooksReady(button, pixel) && FindObstacle(button, pixel) is { } cause)
                {
                    yield return (Describe(button, pixel), cause);
                }
            }
        }
    }

    /// <summary>Who has put the graphic in the pointer's way: the file that blocks all input, or else the graphic's canvas.</summary>
    public static string DescribeObstacle(UiGraphic? graphic) => graphic?.SceneObject.GetComponentInParent<GlobalInputBlocker>() is { } blocker
        ? Path.GetFileNameWithoutExtension(blocker.BlockerFile)
        : $"{graphic?.SceneObject.GetComponentInParent<Canvas>()?.SceneObject.Name}";

    /// <summary>Where the switches are that would take a click now.</summary>
    public static IEnumerable<Vector2> Switches
    {
        get
        {
            foreach (Toggle toggle in Find<Toggle>())
            {
                if (TryReach(toggle, out Vector2 pixel))
                    yield return pixel;
            }
        }
    }

    /// <summary>The names of the screens that the last picture shows, from back to front.</summary>
    public static IEnumerable<string> Shown => EngineHost.Current.Ui.VisibleCanvases.SelectMany(static canvas => NamesOf(canvas, includeHidden: false));

    /// <summary>The names of all screens that have been built.</summary>
    public static IEnumerable<string> Built => Find<Canvas>(includeInactive: true).SelectMany(static canvas => NamesOf(canvas, includeHidden: true));

    public static bool IsOpen(string stateName) => UIStateManager.HasInstance()
        && (UIStates.Instance.GetState(stateName) ?? Find<Popup>().Find(popup => popup.State?.VariableName == stateName)?.State) is { } state
        && state.Identities.Exists(static identity => identity.IsOpen());

    /// <summary>The texts on the canvas of that name.</summary>
    public static IEnumerable<string> TextsOf(string screen) =>
        from text in Find<UiText>()
        where text.Enabled && text.SceneObject.GetComponentInParent<Canvas>() is { Enabled: true } canvas && canvas.SceneObject.Name == screen
        select text.Text;

    /// <summary>All components of the class on objects that are switched on, or on all.</summary>
    public static List<T> Find<T>(bool includeInactive = false)
        where T : class
    {
        List<T> found = [];
        EngineHost.Current.World.FindAll(found, includeInactive);
        return found;
    }

    /// <summary>A screen is a canvas that lies in no other and in no pool, or a page of the home screen.</summary>
    private static IEnumerable<string> NamesOf(Canvas canvas, bool includeHidden)
    {
        if (canvas.SceneObject.GetComponent<MainMenuPageController>() is { } pager)
            return includeHidden ? pager.Canvases.Select(static page => page.SceneObject.Name) : [pager.Canvases[pager.SelectedIndex].SceneObject.Name];
        for (Transform? node = canvas.Transform; node is not null; node = node.Parent)
        {
            if (node.SceneObject.GetComponent<PoolObject>() is not null || (node != canvas.Transform && node.SceneObject.GetComponent<Canvas>() is not null))
                return [];
        }

        return [canvas.SceneObject.Name];
    }

    private static ScreenButton Describe(Button button, Vector2 pixel) =>
        new(button, button.SceneObject.GetComponentInParent<Canvas>()!.SceneObject.Name, button.SceneObject.Name, pixel);

    /// <summary>Whether the button is drawn at full strength there, and nothing over it.</summary>
    private static bool LooksReady(Button button, Vector2 pixel) =>
        !(button.State == ButtonState.Disabled && button.Look is not null)
        && new Rect(Vector2.Zero, EngineHost.Current.View.Size).Contains(pixel)
        && EngineHost.Current.Ui.FindShown(pixel) is ({ } graphic, > 0.99f)
        && HandlerOf(graphic) == button;

    private static string? FindObstacle(Button button, Vector2 pixel)
    {
        UiGraphic? target = EngineHost.Current.Ui.Find(pixel);
        if (EngineHost.Current.Ui.IsSlip(pixel))
            return "Double click";
        if (HandlerOf(target) == button)
            return button.IsInteractable && CanvasGroup.IsInteractableAt(button.Transform) ? null : button.SceneObject.Name;
        // A button that is off and lets the pointer through is a mere picture.
        return button.IsInteractable ? DescribeObstacle(target) : null;
    }

    private static IPointerHandler? HandlerOf(UiGraphic? graphic) => graphic?.SceneObject.GetComponentInParent<IPointerHandler>();

    private static bool TryReach(Component control, out Vector2 pixel)
    {
        pixel = default;
        if (control.Transform is not RectTransform rect || FindCamera(rect) is not { } camera)
            return false;
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        (Vector2 low, Vector2 high) = (camera.WorldToPixel(corners[0]), camera.WorldToPixel(corners[2]));
        EngineHost host = EngineHost.Current;
        foreach (Vector2 share in s_tries)
        {
            pixel = low + ((high - low) * share);
            if (HandlerOf(host.Ui.Find(pixel)) == control && !host.Ui.IsSlip(pixel))
                return true;
        }

        return false;
    }

    private static Camera? FindCamera(Transform? node) =>
        node is null ? null : FindCamera(node.Parent) ?? node.SceneObject.GetComponent<Canvas>()?.Camera;
}
